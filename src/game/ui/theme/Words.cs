namespace Haulvane.Game.UI;

/// <summary>What a label says: a text as it is, or the key of a text that follows the player's language.</summary>
public readonly record struct Words(string Text, bool IsKey = false, bool IsCapitals = false)
{
    public bool IsEmpty => string.IsNullOrEmpty(Text);

    public static Words Key(string key) => new(key, IsKey: true);

    /// <summary>Titles, buttons and tabs.</summary>
    public static Words Capitals(string key) => new(key, IsKey: true, IsCapitals: true);

    public static implicit operator Words(string text) => new(text);
}
