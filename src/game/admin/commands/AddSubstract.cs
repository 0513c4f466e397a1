/*
 * Lets an admin add or subtract an amount of one player value. AddSubstract holds the whole flow:
 * a button handler reads the text field, drops what is not a positive number, tells GameEvent and
 * hands the command to the admin window. The subclasses only supply the observed value, the
 * command names and, for the level, another default. Nothing here changes the value itself; the
 * label follows Observed while the component is enabled.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Data;
using R3;
using GameEvent = Haulvane.Game.UI.Admin.GameEvent;

namespace Haulvane.Game.Admin;

/// <summary>Gives and takes an amount of something.</summary>
public abstract class AddSubstract : Component
{
    public UIAdminWindow? _uiAdminWindow;
    public UiTextField? _input;
    public UiLabel? _currentText;

    /// <summary>
    /// Assigning a new subscription disposes the one before, so enabling again never leaves two
    /// writing to the label.
    /// </summary>
    private readonly SerialDisposable _disposable = new();

    /// <summary>
    /// Subscribing delivers the present value at once, so the label is filled on enabling and not
    /// only at the next change.
    /// </summary>
    protected abstract ReactiveProperty<int> Observed { get; }
    protected virtual string Default => "100";
    protected abstract (string Add, string Substract, string Item) Names { get; }

    public void Initialize() => _input!.Text = Default;

    public void Add() => Send(Names.Add, GameEvent.AddEvent);

    public void Substract() => Send(Names.Substract, GameEvent.SubstractEvent);

    /// <summary>-1 when it is no number.</summary>
    public static int ConvertFromFieldToInt(string field) => int.TryParse(field, NumberStyles.AllowLeadingSign | NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture, out var value) ? value : -1;

    protected override void OnStart() => Initialize();

    // Only while it is seen.
    protected override void OnEnable() => _disposable.Disposable = Observed.Subscribe(value => _currentText!.Text = $"(текущ. {value})");

    protected override void OnDisable() => _disposable.Disposable = null;

    private void Send(string command, Action<string, string, string> tell)
    {
        // Text that is no number, or one too big for an int, arrives as -1 and is dropped here
        // together with 0 and typed negatives: "abc", "0" and "-5" send nothing, " 50 " sends 50.
        if (ConvertFromFieldToInt(_input!.Text) is not (> 0 and var value)) return;
        var amount = value.ToString(CultureInfo.InvariantCulture);
        // Told before the packet goes out, so it reports a request and not a result.
        tell(Names.Item, amount, "Admin");
        _uiAdminWindow!.SendPacket(command, amount);
    }
}

public sealed class UIAdminSoftCurrency : AddSubstract
{
    protected override ReactiveProperty<int> Observed => Balance.Soft;
    protected override (string, string, string) Names => ("Add_Currency_Soft", "Substract_Currency_Soft", "Soft");
}

public sealed class UIAdminHardCurrency : AddSubstract
{
    protected override ReactiveProperty<int> Observed => Balance.Hard;
    protected override (string, string, string) Names => ("Add_Currency_Hard", "Substract_Currency_Hard", "Hard");
}

public sealed class UIAdminExperience : AddSubstract
{
    protected override ReactiveProperty<int> Observed => Profile.Experience;
    protected override (string, string, string) Names => ("Add_Player_Experience", "Substract_Player_Experience", "Experience");
}

public sealed class UIAdminLevel : AddSubstract
{
    protected override ReactiveProperty<int> Observed => Profile.Level;
    protected override string Default => "1";
    protected override (string, string, string) Names => ("Add_Player_Level", "Substract_Player_Level", "Level");
}
