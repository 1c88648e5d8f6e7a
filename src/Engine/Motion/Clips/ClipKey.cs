using System.Numerics;

namespace Studio.Engine;

/// <summary>A keyframe: a value at a time, and the easing from the previous key.</summary>
public readonly record struct ClipKey(float Time, Vector3 Value, Ease Ease = Easing.Default);
