/*
 * Shows the player's name, level and garage value, and lets him edit the name. UIProfileController
 * calls Init and then Show when the scene starts; BeforeShow fills the texts and begins to watch
 * Profile, and BeforeHide ends that. An edited name is only sent to the server, and the label
 * changes when Profile.Name does.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Progression;

/// <summary>Who the player is: his name, his level, and what stands in his garage. It lives in a scene of its own, which the back button unloads.</summary>
public sealed class UIProfileWindow : ManagedShowable
{
    public UiLabel? UsernameText, PlayerLevelText, GaragePriceText;
    public UIProfileFillImage? LevelFillImage;
    public SceneObject? NameInputObject;
    public UiTextField? NameInputField;
    private readonly SerialDisposable Disposables = new();
    [NotScene] private LevelProgressTween? progress;

    public void Init() => (Type, IsUseBlackout) = (CurrentWindow.WindowType.PROFILE, true);

    public override void BeforeShow()
    {
        base.BeforeShow();
        NameInputObject!.SetActive(false);
        (progress ??= new(PlayerLevelText!, LevelFillImage!.SetFillAmount)).Show();
        // Both watches deliver their present value at once, which is what first fills the name.
        // The tween must exist by now, since the second one calls it.
        Disposables.Disposable = Disposable.Combine(
            Observable.EveryValueChanged(this, static _ => Profile.Name.Value).Subscribe(name => UsernameText!.Text = name),
            Observable.EveryValueChanged(this, static _ => Profile.Experience.Value).Subscribe(_ => UpdatePlayerLevel()));
        CalculateGaragePrice();
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        Disposables.Disposable = null;
        progress?.Stop();
    }

    public void UpdatePlayerLevel() => progress!.Update();

    /// <summary>What was paid for trucks and their parts, and for the levels below a trailer's own.</summary>
    public void CalculateGaragePrice()
    {
        var trucks = PlayerTrucksList.PlayerTrucks;
        // A truck at 50000, one improvement at 2000 and a trailer of level 3 whose levels 1 and 2
        // cost 1000 and 1500 make "54500 $". A trailer of level 1 adds nothing, and Math.Max keeps
        // a level of 0 from giving Range a negative count, which would throw.
        var sum = trucks.Sum(t => Soft(t.Template.price)) + trucks.SelectMany(t => t.Improvements).Sum(i => Soft(TruckImprovementTemplates.Instance.GetImprovement(i.Key)?.price)) +
            PlayerTrailerList.PlayerTrailers.Sum(t => Enumerable.Range(1, Math.Max(0, t.Level.Value - 1)).Sum(level => Soft(t.getTemplate()?.GetLevel(level)?.price)));
        GaragePriceText!.Text = sum.ToString(CultureInfo.InvariantCulture) + " $";
    }

    public void BackButtonPressed()
    {
        AudioSoundsController.Instance.PlayClick1("profile. back");
        SceneLoader.instance.UnLoadScene("UI_Profile");
    }

    public void EditNameButtonPressed()
    {
        AudioSoundsController.Instance.PlayClick1("profile. edit");
        NameInputObject!.SetActive(true);
        NameInputField!.Text = Profile.Name.Value;
        // Confirming in the field does the same as the button. It is assigned, not added, so
        // opening the editor again does not make one name go out twice.
        NameInputField.Confirmed = _ => ChangeNameButtonPressed();
        NameInputField.SelectAll();
    }

    /// <summary>Whether the name will do is the server's decision; the label follows its answer.</summary>
    public void ChangeNameButtonPressed()
    {
        AudioSoundsController.Instance.PlayAcceptSimple();
        NameInputObject!.SetActive(false);
        SocketControllerGame.Get.Send(new CM_CHANGE_NAME(NameInputField!.Text.Trim()));
    }

    public void CancelEditNameButtonPressed()
    {
        AudioSoundsController.Instance.PlayClick1("profile. cancel");
        NameInputObject!.SetActive(false);
    }

    /// <summary>
    /// A missing price, or one without a soft part, counts as 0. The long result lets the sum pass
    /// the range of an int.
    /// </summary>
    private static long Soft(Price? price) => price?.price_soft?.amount ?? 0;
}

public sealed class UIProfileController : Component
{
    public UIProfileWindow? _uiProfileWindow;

    protected override void OnStart()
    {
        _uiProfileWindow!.Init();
        _uiProfileWindow.Show();
    }
}

/// <summary>A bar that grows in width.</summary>
public sealed class UIProfileFillImage : Component
{
    /// <summary>
    /// The full width, read once on waking. Before that it is 0, and any fill would give a bar of
    /// no width.
    /// </summary>
    public float InitSize { get; private set; }

    /// <summary>
    /// With a full width of 400, a share of 0.25 gives 100; shares outside 0 to 1 are held to the
    /// ends.
    /// </summary>
    public void SetFillAmount(float fillAmount) { if (Get<UiRect>() is { } rect) rect.SizeDelta.X = InitSize * Math.Clamp(fillAmount, 0, 1); }

    protected override void OnWake() => InitSize = Get<UiRect>()!.SizeDelta.X;
}
