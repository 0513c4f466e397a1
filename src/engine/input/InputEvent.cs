using System.Numerics;

namespace Haulvane.Engine;

internal enum InputKind { KeyDown, KeyUp, KeyRepeat, ButtonDown, ButtonUp, Move, Wheel, Type }

/// <summary>One thing that a device, or a test in its place, reports.</summary>
internal readonly record struct InputEvent(InputKind Kind, int Code = 0, Vector2 Position = default, float Amount = 0);
