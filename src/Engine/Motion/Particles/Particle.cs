using System.Numerics;

namespace Studio.Engine;

/// <summary>The state of a single particle.</summary>
internal struct Particle
{
    public Vector2 Place;
    public Vector2 Speed;
    public float Age;
    public float Life;
    public float Size;
    public float Turn;
    public float Spin;
    public int Kind;
}
