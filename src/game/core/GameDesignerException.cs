namespace Haulvane.Game.Core;

/// <summary>A fault in the game's tables, which the log shows as one for their authors.</summary>
public sealed class GameDesignerException(string message) : Exception("ОШИБКА ГЕЙМДИЗАЙНЕРА: " + message);
