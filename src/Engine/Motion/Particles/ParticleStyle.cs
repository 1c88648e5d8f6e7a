using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>How a burst or stream of particles looks and moves; written in the style sheet. Pairs are least and most.</summary>
public sealed class ParticleStyle
{
    public string Name = "";

    /// <summary>The pictures that fly; else it is the shape in one of the colours.</summary>
    public string[] Pictures = [];

    public ParticleShape Shape;

    public SKColor[] Colors = [SKColors.White];

    /// <summary>How many start at once.</summary>
    public int Count;

    /// <summary>How many follow each second.</summary>
    public float Rate;

    /// <summary>How long they follow; below 0 until stopped.</summary>
    public float Seconds;

    /// <summary>The particles start anywhere in the rect, not in its middle.</summary>
    public bool FillsRect;

    /// <summary>The particles stay behind where the object has been, as a trail.</summary>
    public bool StaysBehind;

    /// <summary>The middle of the directions in degrees, 90 being up, and how far they reach to both sides.</summary>
    public float Direction = 90;

    public float Spread = 180;

    public Vector2 Speed = new(300, 600);

    /// <summary>Gained speed upwards per second; below 0 they fall.</summary>
    public float Gravity;

    /// <summary>The part of the speed that the air takes each second.</summary>
    public float Drag;

    public Vector2 Life = new(0.6f, 1);

    public Vector2 Size = new(20, 40);

    /// <summary>The size at the end of life as a part of that at its start.</summary>
    public float EndSize = 1;

    /// <summary>The last part of life in which they fade away.</summary>
    public float Fade = 0.3f;

    /// <summary>The fastest turn to either side, in degrees per second.</summary>
    public float Spin;

    internal ParticleStamps Stamps => field ??= new ParticleStamps(this);
}
