/*
 * Tests a list of screen pictures for overlap in each frame and sorts them into groups, which are
 * made, merged and destroyed as the pictures move. A group lists the original images but shows
 * clones of them; the originals only turn transparent and keep their rectangles, so later frames
 * can still measure whether they have parted. IsInStack is set and cleared by the group, and keeps
 * an image out of a second one.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Game.Map;

/// <summary>Pictures that cover each other are shown side by side, in a group at their middle. They themselves stay where they are, unseen.</summary>
public sealed class OverlappingUI : Component
{
    public SceneObject? Panel, GroupPrefab;
    public List<OverlappingImage> Images = [];

    [field: NotScene] public List<OverlappingGroup> Groups { get; } = [];

    protected override void OnFrame()
    {
        // Pairs come first, so that a third picture can join their new group in the same frame.
        CheckImagesOverlap();
        CheckEmptyGroups();
        CheckImagesGroupsOverlap();
        CheckGroupsOverlap();
    }

    private void CheckImagesOverlap()
    {
        // AddImage sets IsInStack at once: if A, B and C all overlap, A and B make a group and C
        // finds no free partner here. Images at x 100 and 140 put the group at 120.
        foreach (var image in Images)
            foreach (var other in Images)
                if (other != image && !image.IsInStack && !other.IsInStack && image.IsOverlapping(other))
                    CreateGroup([image, other], (image.Transform.Position + other.Transform.Position) / 2).Transform.SetFirst();
    }

    /// <summary>Two that have parted are free again; larger groups lose their members one by one.</summary>
    private void CheckEmptyGroups()
    {
        // Dissolve removes from Groups, so the loop runs over a copy.
        foreach (var group in Groups.ToArray().Reverse())
            if (group.Images.Count <= 1 || group.Images is [var a, var b] && !a.IsOverlapping(b)) Dissolve(group);
    }

    private void CheckImagesGroupsOverlap()
    {
        foreach (var group in Groups)
            foreach (var image in Images)
            {
                // An image in another group matches neither case and stays there. Only the group's
                // own list changes, not Groups, so the loops are not disturbed.
                var (isMember, overlaps) = (group.Images.Contains(image), image.IsOverlapping(group));
                if (image.IsInStack && isMember && !overlaps) group.RemoveImage(image);
                else if (!image.IsInStack && !isMember && overlaps) group.AddImage(image);
            }
    }

    /// <summary>One pair in a frame.</summary>
    private void CheckGroupsOverlap()
    {
        for (var i = 0; i < Groups.Count; i++)
            for (var k = i + 1; k < Groups.Count; k++)
            {
                if (!Groups[i].IsOverlapping(Groups[k])) continue;
                var (a, b) = (Groups[i], Groups[k]);
                // Members and middle are taken before Dissolve empties the lists and destroys the
                // objects.
                OverlappingImage[] members = [.. a.Images, .. b.Images];
                var middle = (a.Transform.Position + b.Transform.Position) / 2;
                Dissolve(a);
                Dissolve(b);
                CreateGroup(members, middle);
                // Two groups are gone and one is new, so i and k no longer fit the list.
                return;
            }
    }

    private OverlappingGroup CreateGroup(OverlappingImage[] images, Vector3 place)
    {
        var made = Objects.Clone(GroupPrefab!, Panel!.Transform);
        made.SetActive(true);
        var group = made.Get<OverlappingGroup>()!;
        foreach (var image in images) group.AddImage(image);
        Groups.Add(group);
        UiLayout.Now();
        made.Transform.Position = place;
        return group;
    }

    private void Dissolve(OverlappingGroup group)
    {
        // Must come before the object is destroyed, or the originals would stay transparent and
        // marked as grouped.
        group.RemoveAllImages();
        Groups.Remove(group);
        Objects.DestroyNow(group.Object);
    }
}

/// <summary>Lays out the copies of its members.</summary>
public sealed class OverlappingGroup : Component
{
    [field: NotScene] public List<OverlappingImage> Images { get; } = [];

    /// <summary>As its layout has made it.</summary>
    public Box2 Area => RectHelper.RectTransformToScreenSpace(Get<UiRect>()!);

    public bool IsOverlapping(OverlappingGroup group) => Area.Overlaps(group.Area);

    public void AddImage(OverlappingImage image)
    {
        var copy = Objects.Clone(image, Transform);
        copy.Transform.LocalScale = Vector3.One;
        copy.SetActive(true);
        Images.Add(image);
        (image.FakeImage, image.IsInStack) = (copy.Object, true);
        image.SetActive(false);
        UiLayout.Now();
    }

    public void RemoveImage(OverlappingImage image)
    {
        image.IsInStack = false;
        image.SetActive(true);
        // Pass only a member: the flags are cleared for any image, but the copy is destroyed only
        // if the image was listed.
        if (Images.Remove(image)) Objects.DestroyNow(image.FakeImage);
        image.FakeImage = null;
    }

    public void RemoveAllImages() { foreach (var image in Images.ToArray()) RemoveImage(image); }
}

/// <summary>A picture that may step into a group.</summary>
public sealed class OverlappingImage : Component
{
    public UiGraphic[] Graphic = [];

    [NotScene] public SceneObject? FakeImage;
    [NotScene] public bool IsInStack;

    public Box2 Area => RectHelper.RectTransformToScreenSpace(Get<UiRect>()!);

    public bool IsOverlapping(OverlappingImage image) => Area.Overlaps(image.Area);
    public bool IsOverlapping(OverlappingGroup group) => Area.Overlaps(group.Area);

    /// <summary>Its object stays, only nothing is seen.</summary>
    public void SetActive(bool active) { foreach (var graphic in Graphic) graphic.SetFade(active ? 1 : 0); }
}
