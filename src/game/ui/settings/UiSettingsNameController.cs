/*
 * Keeps the name field, the number and the coins in step with Profile and Balance while the
 * component is enabled. An edit shows the yes/no container and has forbidden characters taken out
 * of the field. NameChange then stores the text and sends it to the server, while Reject goes back
 * to the stored name.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using R3;

namespace Haulvane.Game.UI;

/// <summary>The driver's name, which he may change, with his number and his coins.</summary>
public sealed partial class UiSettingsNameController : Component
{
    private const float FADE_TIME = 1, DELAY_TIME = 1;

    public UiTextField? _playerNameInputField;
    public UiLabel? _playerIdText, _truckCoinsCount, _nameError;
    public SceneObject? _playerInputYesNoContainer;
    private readonly SerialDisposable _disposables = new();
    private Tween? _textFadeTweener;

    public void ShowBack(bool show) => _playerInputYesNoContainer!.SetActive(show);

    /// <summary>The name is there at once; the server's answer has the last word.</summary>
    public void NameChange()
    {
        var name = _playerNameInputField!.Text;
        // An empty name is neither stored nor sent. The stored name hasn't changed, so it must be
        // told again for ShowName to put it back into the field.
        if (name.Length == 0) Profile.Name.ForceNotify();
        else
        {
            Profile.Name.Value = name;
            SocketControllerGame.Get.Send(new CM_CHANGE_NAME(name));
        }
        ShowBack(false);
    }

    public void Reject()
    {
        Profile.Name.ForceNotify();
        ShowBack(false);
    }

    /// <summary>Takes out what doesn't belong into a name, and says so.</summary>
    public void NameCheck()
    {
        var text = _playerNameInputField!.Text;
        // Only digits and the letters a to z in either case remain: "Al_ex 7" becomes "Alex7", and
        // a letter with an accent goes too.
        var clean = Forbidden().Replace(text, "");
        if (clean == text) return;
        _nameError!.Text = Localization.GetText("settings_window.error");
        _nameError.SetFade(1);
        // An older fade would go on pulling the fresh message towards 0. The new one waits one
        // second, then fades for one.
        _textFadeTweener?.Kill();
        _textFadeTweener = Tweens.Fade(_nameError, 0, FADE_TIME).Delay(DELAY_TIME).Unscaled().BindTo(this);
        // Should this raise Changed, the check runs once more, finds the text clean and returns
        // before writing again.
        _playerNameInputField.Text = clean;
    }

    protected override void OnEnable()
    {
        // The server refuses a name of the greatest length.
        _playerNameInputField!.MaxLength = ConfigGameserver.Instance.PlayerNameMaxLength - 1;
        // OnDisable may have killed the fade half way, so the message is hidden here.
        _nameError!.SetFade(0);
        _disposables.Disposable = Disposable.Combine(
            Profile.Name.Subscribe(ShowName),
            Profile.ID.Subscribe(id => _playerIdText!.Text = "ID " + id.ToString(CultureInfo.InvariantCulture)),
            Balance.Coins.Subscribe(coins => _truckCoinsCount!.Text = coins.ToString(CultureInfo.InvariantCulture)));
        _playerNameInputField.Changed += Edited;
        // Confirming counts only while an edit is waiting for its answer; otherwise the unchanged
        // name would be sent.
        _playerNameInputField.Confirmed = _ => { if (_playerInputYesNoContainer!.ActiveSelf) NameChange(); };
        ShowBack(false);
    }

    protected override void OnDisable()
    {
        _playerNameInputField!.Changed -= Edited;
        // Null disposes the three subscriptions but leaves the holder usable. After Dispose it
        // would dispose whatever the next OnEnable puts in.
        _disposables.Disposable = null;
        _textFadeTweener?.Kill();
    }

    private void Edited(string text)
    {
        ShowBack(true);
        NameCheck();
    }

    /// <summary>What comes from the player's data is no edit.</summary>
    private void ShowName(string name)
    {
        _playerNameInputField!.Changed -= Edited;
        _playerNameInputField.Text = name;
        _playerNameInputField.Changed += Edited;
    }

    [GeneratedRegex("[^0-9a-zA-Z]+")]
    private static partial Regex Forbidden();
}
