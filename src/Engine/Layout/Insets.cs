using System.Numerics;

namespace Studio.Engine;

/// <summary>Padding inside the edges of a rect.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Insets(float all) : this(all, all, all, all) { }

    public Vector2 Total => new(Left + Right, Top + Bottom);
}
