using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>How a burst or stream of particles looks and moves. Written in the style sheet; pairs are minimum and maximum.</summary>
public sealed class ParticleStyle
{
    public string Name = "";

    /// <summary>The pictures of the particles. Without any, they have the shape in one of the colours.</summary>
    public string[] Pictures = [];

    public ParticleShape Shape;

    public SKColor[] Colors = [SKColors.White];

    /// <summary>The number of particles in a burst.</summary>
    public int Count;

    /// <summary>The number of particles per second in a stream.</summary>
    public float Rate;

    /// <summary>How long the stream lasts. Below 0 it lasts until it is stopped.</summary>
    public float Seconds;

    /// <summary>Particles start anywhere in the rect instead of in its centre.</summary>
    public bool FillsRect;

    /// <summary>Particles stay behind when the object moves, as a trail.</summary>
    public bool StaysBehind;

    /// <summary>The mean direction in degrees, with 90 up, and how far directions spread to both sides.</summary>
    public float Direction = 90;

    public float Spread = 180;

    public Vector2 Speed = new(300, 600);

    /// <summary>Upward acceleration. Particles fall if it is negative.</summary>
    public float Gravity;

    /// <summary>The share of the speed lost each second.</summary>
    public float Drag;

    public Vector2 Life = new(0.6f, 1);

    public Vector2 Size = new(20, 40);

    /// <summary>The size at the end of a particle's life, relative to its start.</summary>
    public float EndSize = 1;

    /// <summary>The share of a particle's life, at its end, in which it fades out.</summary>
    public float Fade = 0.3f;

    /// <summary>The maximum rotation either way, in degrees per second.</summary>
    public float Spin;

    internal ParticleStamps Stamps => field ??= new ParticleStamps(this);
}
