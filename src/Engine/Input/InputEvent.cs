using System.Numerics;

namespace Engine.Input;

enum InputKind { FingerMoves, FingerDown, FingerUp, KeyDown, KeyUp, KeyRepeats, Stroke, Wheel, LeftStick, RightStick }

/// <summary>Something that a device reports. <paramref name="Code"/> is the finger or the key.</summary>
readonly record struct InputEvent(InputKind Kind, int Code, Vector2 Place = default, Stroke Stroke = default);
