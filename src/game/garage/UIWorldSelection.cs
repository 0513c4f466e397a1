/*
 * Builds a full-screen choice of three worlds in code and hands the chosen one to a callback. Show
 * creates the canvas and the component, then BuildContent makes the parts, subscribes to changes
 * and calls Refresh for texts and states and Arrange for the layout. Arrays indexed in the order
 * of Worlds tie each card to its labels. Select or Close ends the window, and a static reference
 * keeps a second one from opening beside it.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>Art and colours of the world selection.</summary>
public sealed class WorldSelectionSkin
{
    public string Font = "";
    /// <summary>
    /// Pictures may be absent: BuildCard then leaves out the aspect, which needs a size to divide.
    /// </summary>
    public Sprite? Button, Close, Switzerland, France, Arizona;
    public Rgba Background = new(0.035f, 0.055f, 0.075f), Accent = new(1, 0.68f, 0.18f);
}

/// <summary>Three worlds to drive in. It only says which one was chosen.</summary>
public sealed class UIWorldSelection : Component
{
    private const int SelectionOrder = 420, EntryOrder = 510;
    private const float Faded = 0.55f;
    /// <summary>
    /// The order is the order on screen, and BuildCard picks the picture by the same index. A new
    /// or moved world also needs that switch, the array lengths and the spacing in Arrange changed.
    /// </summary>
    private static readonly PatcheType[] Worlds = [PatcheType.Switzerland, PatcheType.France, PatcheType.Arizona];
    private static readonly Rgba ground = new(0.06f, 0.09f, 0.12f);
    private static readonly Vector2 wide = new(1440, 810), tall = new(810, 1440);
    /// <summary>
    /// Read through Exists, because the reference can outlast the object until OnDestroy clears it.
    /// </summary>
    private static UIWorldSelection? _open;

    private readonly UiButton[] _cards = new UiButton[3];
    private readonly UiLabel[] _names = new UiLabel[3], _states = new UiLabel[3], _actions = new UiLabel[3];
    private WorldSelectionSkin _skin = null!;
    private UiCanvas canvas = null!;
    private UiLabel _heading = null!;
    private UiRect close = null!;
    /// <summary>
    /// Starts at zero, so the first Arrange sees a change and lays everything out.
    /// </summary>
    private Vector2 _lastSize;
    private Action<PatcheType> _choose = null!;
    private Action? _close;
    /// <summary>
    /// Once _submitted is set, the window takes no further choice or close.
    /// </summary>
    private bool _submitted, _entry;

    /// <summary>
    /// A static reference would otherwise survive a reset of the services.
    /// </summary>
    static UIWorldSelection() => Services.OnReset(static () => _open = null);

    public static bool IsOpen => _open.Exists();

    /// <summary>Whether that world has a card.</summary>
    public static bool Offers(PatcheType world) => Worlds.Contains(world);

    /// <summary>The one that is open already keeps what it was opened with.</summary>
    /// <param name="entry">The player must be somewhere: closing takes him to the current world.</param>
    public static UIWorldSelection Show(Action<PatcheType> choose, Action? close, bool entry)
    {
        if (_open.Exists()) return _open;
        var root = new SceneObject("WorldSelection");
        root.Add<UiRect>().Stretch();
        var canvas = new UiCanvas { SortingOrder = entry ? EntryOrder : SelectionOrder, Reference = wide };
        root.Add(canvas);
        _open = new UIWorldSelection { canvas = canvas, _choose = choose, _close = close, _entry = entry };
        // Must come before BuildContent, which hangs its parts under the component's Object.
        root.Add(_open);
        _open.BuildContent();
        return _open;
    }

    /// <summary>Its pictures are large: better behind a loading screen than at the press of the start button.</summary>
    public static void Prepare()
    {
        // A missing skin is passed over here, whereas opening the window without it throws.
        if (Resources.Load<WorldSelectionSkin>("UI/WorldSelectionSkin") is not { } skin) return;
        foreach (var picture in new[] { skin.Switzerland, skin.France, skin.Arizona }) WarmUp.Add(picture?.Texture);
    }

    public void Select(PatcheType world)
    {
        // Also guards calls that do not come from a card, such as the one from Close.
        if (_submitted || !CanEnter(world)) return;
        // Set before the callback, so that a Close or another Select called from within it returns
        // at once, and a Refresh leaves the cards disabled.
        _submitted = true;
        foreach (var card in _cards) card.Interactable = false;
        _choose(world);
        Objects.Destroy(Object);
    }

    public void Close()
    {
        if (_submitted) return;
        // On entry, closing counts as choosing the current world: it passes the same checks as a
        // card, and _close is not called.
        if (_entry) { Select(WorldInfo.CurrentPatch); return; }
        _close?.Invoke();
        Objects.Destroy(Object);
    }

    /// <summary>
    /// Runs once when built and again whenever the language or the campaign changes. It touches
    /// texts, colours and states only, never the layout.
    /// </summary>
    public void Refresh()
    {
        _heading.Text = Localization.GetText("worlds.title", true);
        for (var i = 0; i < Worlds.Length; i++)
        {
            var (world, isOpen) = (Worlds[i], RegionCampaign.IsUnlocked(Worlds[i]));
            _names[i].Text = Localization.GetText("patches." + world, true);
            _states[i].Text = isOpen ? Localization.GetText("worlds.open") : RegionCampaign.Requirement(world);
            _states[i].Color = isOpen ? Rgba.Hex("#A6C4D4") : _skin.Accent;
            // Only the current world can say "continue", and only once the player has driven;
            // otherwise each card says "play".
            _actions[i].Text = Localization.GetText(world == WorldInfo.CurrentPatch && HasDriven ? "worlds.continue" : "worlds.play", true);
            // Stricter than the look of the card: an unlocked world without a template is drawn at
            // full opacity but cannot be pressed.
            _cards[i].Interactable = !_submitted && CanEnter(world);
            // The names are those given in BuildCard. Renaming a part there makes this lookup
            // fail.
            _cards[i].Object.Child("Artwork")!.Get<UiGroup>()!.Opacity = _cards[i].Object.Child("Information")!.Child("Action")!.Get<UiGroup>()!.Opacity = isOpen ? 1 : Faded;
        }
    }

    protected override void OnFrame()
    {
        // The window size is polled; Arrange returns early while it is unchanged.
        Arrange();
        // Or the pause would open in its place.
        if (Input.TakePressed(Key.Escape)) Close();
    }

    protected override void OnDestroy()
    {
        // The language and campaign events are held elsewhere, so a handler left behind would keep
        // writing to labels that are gone.
        Localization.instance.UpdateLanguage.Remove(Refresh);
        RegionCampaign.Changed -= Refresh;
        // A newer window may already have taken the place, and its reference must stay.
        if (_open == this) _open = null;
    }

    /// <summary>The first time on the road begins with the settings.</summary>
    private static bool HasDriven => UISettingsWindowBeforeGame.IsSettingsBeforeGameShown();

    private static bool CanEnter(PatcheType world) => PatchTemplates.Instance.GetPatch(world) != null && RegionCampaign.IsUnlocked(world);

    private void BuildContent()
    {
        // Loaded first, since Label and BuildCard read the font and pictures from it.
        _skin = Resources.Load<WorldSelectionSkin>("UI/WorldSelectionSkin") ?? throw new InvalidOperationException("World selection art is not registered");
        Part(Object, "Background", 0, 0, 1, 1).Add(new UiImage { Color = _skin.Background });
        var safe = Part(Object, "SafeArea", 0, 0, 1, 1);
        _heading = Label(Part(safe, "Title", 0.045f, 0.83f, 0.85f, 0.96f), 46);
        // All four anchors meet in the top right corner, so the size and offset come entirely from
        // Arrange.
        var cross = Part(safe, "Close", 1, 1, 1, 1);
        cross.Add(new UiImage { Sprite = _skin.Close, KeepAspect = true });
        close = cross.Get<UiRect>()!;
        Press(cross, Close);
        for (var i = 0; i < Worlds.Length; i++) BuildCard(safe, i);
        Localization.instance.UpdateLanguage.Add(Refresh);
        RegionCampaign.Changed += Refresh;
        // Both calls index the card and label arrays, so they must follow the loop that fills
        // them.
        Refresh();
        Arrange();
    }

    private void BuildCard(SceneObject safe, int i)
    {
        var world = Worlds[i];
        var card = Part(safe, world + "Card", 0, 0, 1, 1);
        card.Add(new UiImage { Sprite = Skin.Shape("fill-12"), Kind = ImageKind.Sliced, Color = ground });
        _cards[i] = Press(card, () => Select(world));
        var artwork = Part(card, "Artwork", 0.007f, 0.29f, 0.993f, 0.993f);
        // The landscape keeps its ratio while filling the artwork, so whatever reaches beyond must
        // be cut off.
        artwork.Add<UiClip>();
        // Refresh fades the artwork of a locked world through this group.
        artwork.Add<UiGroup>();
        var picture = i switch { 0 => _skin.Switzerland, 1 => _skin.France, _ => _skin.Arizona };
        var landscape = Part(artwork, "Landscape", 0, 0, 1, 1);
        // Takes no hits, so that a press on the picture reaches the card's button; the layers
        // above it do the same.
        landscape.Add(new UiImage { Sprite = picture, TakesHits = false });
        if (picture != null) landscape.Add(new UiAspect { Ratio = picture.Size.X / picture.Size.Y, FillsParent = true });
        // Reaches up to 0.33 while the artwork begins at 0.29, so the panel covers the picture's
        // lower edge and no gap shows.
        var information = Part(card, "Information", 0.007f, 0.007f, 0.993f, 0.33f);
        information.Add(new UiImage { Color = ground, TakesHits = false });
        _names[i] = Label(Part(information, "WorldName", 0.06f, 0.61f, 0.94f, 0.98f), 38);
        _states[i] = Label(Part(information, "State", 0.06f, 0.34f, 0.94f, 0.63f), 23);
        var action = Part(information, "Action", 0.055f, 0.04f, 0.945f, 0.33f);
        action.Add(new UiImage { Sprite = _skin.Button, Kind = ImageKind.Sliced, Color = _skin.Accent, TakesHits = false });
        action.Add<UiGroup>();
        _actions[i] = Label(Part(action, "ActionText", 0, 0, 1, 1), 25);
        _actions[i].Align = TextAlign.Center;
        // On top: it rounds the corners of the picture.
        var frame = new UiImage { Sprite = Skin.Shape("frame-12"), Kind = ImageKind.Sliced, Color = world == PatcheType.Arizona ? new(0.39f, 0.29f, 0.17f) : new(0.20f, 0.31f, 0.40f), TakesHits = false };
        Part(card, "Frame", 0, 0, 1, 1).Add(frame);
        _cards[i].Target = frame;
    }

    /// <summary>Cards side by side, or one above the other in a high window.</summary>
    private void Arrange()
    {
        var size = new Vector2(Screen.Width, Screen.Height);
        if (Vector2.DistanceSquared(size, _lastSize) < 1e-10f) return;
        _lastSize = size;
        // A square window counts as wide.
        var isTall = size.X < size.Y;
        canvas.Reference = isTall ? tall : wide;
        for (var i = 0; i < Worlds.Length; i++)
        {
            var card = _cards[i].Get<UiRect>()!;
            // In a high window the cards are 0.26 tall with steps of 0.285: the first spans 0.64
            // to 0.90, the third 0.07 to 0.33. In a wide one they are 0.296 across with steps of
            // 0.307, from 0.045 to 0.341 for the first and 0.659 to 0.955 for the third, which
            // leaves equal margins.
            if (isTall) Anchor(card, 0.045f, 0.64f - 0.285f * i, 0.955f, 0.90f - 0.285f * i);
            else Anchor(card, 0.045f + 0.307f * i, 0.12f, 0.045f + 0.307f * i + 0.296f, 0.80f);
            (_states[i].FontSize, _states[i].BestFitMin) = isTall ? (28, 25) : (23, 19);
        }
        if (isTall) Anchor(_heading.Get<UiRect>()!, 0.045f, 0.91f, 0.80f, 0.995f); else Anchor(_heading.Get<UiRect>()!, 0.045f, 0.83f, 0.85f, 0.96f);
        (close.SizeDelta, close.Anchored) = isTall ? (new Vector2(96), new Vector2(-75, -65)) : (new Vector2(64), new Vector2(-132, -65));
    }

    /// <summary>
    /// The four numbers are shares of the parent, measured from its lower left corner. With no
    /// extra size, the part fills exactly that area.
    /// </summary>
    private static SceneObject Part(SceneObject parent, string name, float left, float bottom, float right, float top)
    {
        var o = new SceneObject(name, parent.Transform) { Layer = Layers.UI };
        var rect = new UiRect { SizeDelta = default };
        Anchor(rect, left, bottom, right, top);
        o.Add(rect);
        return o;
    }

    private static void Anchor(UiRect rect, float left, float bottom, float right, float top) => (rect.AnchorMin, rect.AnchorMax) = (new(left, bottom), new(right, top));

    /// <summary>
    /// Text may shrink by four units to fit, for example from 46 to 42. Needs _skin to be loaded.
    /// </summary>
    private UiLabel Label(SceneObject o, float size)
    {
        var label = new UiLabel { Font = _skin.Font, FontSize = size, BestFitMin = size - 4, Color = Palette.Chalk, AlignV = TextAlignV.Middle, TakesHits = false };
        o.Add(label);
        return label;
    }

    private static UiButton Press(SceneObject o, Action clicked)
    {
        var button = new UiButton { Highlighted = Palette.Pointed, PressedColor = new(0.7f, 0.7f, 0.7f), Selected = new(1.2f, 1.2f, 1.2f), Disabled = new(0.4f, 0.4f, 0.4f), FadeSeconds = 0.1f };
        o.Add(button);
        o.Add<WorldSelectionButton>();
        button.OnClick(clicked);
        return button;
    }
}
