namespace Haulvane.Game.Core;

/// <summary>What a shop is selling at the moment; the answer of the server tells whether it was bought.</summary>
public enum CurrentPurchase { Nothing = 0, Garage = 1, Truck = 2, Trailer = 3, TrailerUpgrade = 4, License = 5, Styling = 6 }

/// <summary>The names are what is recorded.</summary>
public enum SoftGainedReason { from_mission = 0, from_levelup = 1, none = 2 }

/// <inheritdoc cref="SoftGainedReason"/>
public enum SoftSpentReason
{
    buy_truck = 0, buy_upgrade = 1, buy_bullbar = 2, buy_color = 3, buy_vinyl = 4, buy_wheels = 5, buy_skin = 6, buy_roof = 7,
    buy_consume_gasoline = 8, buy_consume_energy = 9, buy_consume_construct = 10, buy_replenish_energy = 11, buy_replenish_gasoline = 12,
    buy_replenish_construct = 13, buy_trailer = 14, buy_trailer_upgrade = 15, buy_license = 16, buy_integrity = 17, unknown = 18, none = 19,
}

/// <summary>Where the way back to the garage begins.</summary>
public enum LobbyTeleportFrom { Game = 0, Inventory = 1 }

/// <summary>One named value of an event; a pair of texts is one too.</summary>
public readonly record struct EventParam(string Name, string Value)
{
    public static implicit operator EventParam((string Name, string Value) pair) => new(pair.Name, pair.Value);
    public static implicit operator EventParam((string Name, int Value) pair) => new(pair.Name, pair.Value.ToString(System.Globalization.CultureInfo.InvariantCulture));
}
