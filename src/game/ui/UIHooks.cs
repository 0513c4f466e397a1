using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>What screens open in subsystems that stand above them. Each fills in its part when it starts; until then it is null.</summary>
public static class UIHooks
{
    /// <summary>Puts the player into his garage.</summary>
    public static Action? OpenGarage { get; set; }

    /// <summary>To one of the player's garages, for the price of such a travel: asks first (true), or goes at once.</summary>
    public static Action<Data.GaragePointTemplate, bool>? TravelToGarage { get; set; }

    public static Action? OpenSettings { get; set; }

    /// <summary>The large one.</summary>
    public static Action? OpenMap { get; set; }

    public static Action? OpenLicenses { get; set; }

    /// <summary>Shown once, when the player first stands on the road.</summary>
    public static Action? ShowSettingsBeforeGame { get; set; }

    /// <summary>Supplies for the resource of that number.</summary>
    public static Action<int>? ShowInventory { get; set; }

    /// <summary>Along the road to where the tracked quest leads, in units of the road graph; 0 or less without one.</summary>
    public static Func<float>? DistanceToTarget { get; set; }

    /// <summary>Brings the bar with level and money: whole, or only what is to be read.</summary>
    public static Action<bool>? ShowTopBar { get; set; }

    /// <summary>Tells that there is too little of that currency, and from where the player came.</summary>
    public static Action<Data.CurrencyType, string>? ShowInsufficientFunds { get; set; }

    /// <summary>Asks for a few kind words in the store, if he has not been there yet.</summary>
    public static Action? OfferRating { get; set; }

    /// <summary>On the page of that currency.</summary>
    public static Action<Data.CurrencyType>? OpenBank { get; set; }

    /// <summary>One page of the garage; enters it first when the player is on the road.</summary>
    public static Action<CurrentWindow.WindowType>? OpenGaragePage { get; set; }

    public static Action? OpenEvacuator { get; set; }

    public static Action? OpenProfile { get; set; }

    public static Action? OpenNews { get; set; }

    /// <summary>By itself (true), or because the player asked for it.</summary>
    public static Action<bool>? OpenDailyGifts { get; set; }

    /// <summary>The garage's home screen has come (true) or gone; what stands beside it, like the online bonus, goes along. Add to it with +=.</summary>
    public static Action<bool>? GarageHomeShown { get; set; }

    /// <summary>Hangs the disc of the music player beside the bar's content; false without one.</summary>
    public static Func<Engine.UiRect, bool>? AnchorMusicPlayer { get; set; }

    /// <summary>The player hears music of his own.</summary>
    public static Func<bool> IsOwnMusicPlaying { get; set; } = static () => false;

    /// <summary>Whether a server takes logs. Without one no key offers to send them.</summary>
    public static Func<bool> CanSendLog { get; set; } = static () => false;

    /// <summary>Offers to send the log; the text begins the file's name.</summary>
    public static Action<string>? SendLog { get; set; }

    /// <summary>Opens it, or says that it is not there yet.</summary>
    internal static void Open(Action? screen, string nameKey)
    {
        if (screen != null) screen(); else UISystemMessage.instance.ShowInTheDevelopment(Localization.GetText(nameKey));
    }
}
