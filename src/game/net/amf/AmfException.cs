namespace Haulvane.Game.Net;

/// <summary>A value that cannot be written, or bytes that are no value.</summary>
public sealed class AmfException(string message, Exception? inner = null) : Exception(message, inner);
