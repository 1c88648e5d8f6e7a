using System.Numerics;

namespace Studio.Engine;

/// <summary>A value that a track reaches at a time, and how it gets there from the key before.</summary>
public readonly record struct ClipKey(float Time, Vector3 Value, Ease Ease = Easing.Default);
