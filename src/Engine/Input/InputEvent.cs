using System.Numerics;

namespace Engine.Input;

enum InputKind { FingerMoves, FingerDown, FingerUp, KeyDown, KeyUp, KeyRepeats, Text, Wheel, LeftStick, RightStick }

/// <summary>Something that a device reports. <paramref name="Code"/> is the finger, the key or the letter.</summary>
readonly record struct InputEvent(InputKind Kind, int Code, Vector2 Place = default);
