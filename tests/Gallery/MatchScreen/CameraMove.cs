/*
 * Slides its object against the pressed arrow key, as if a camera moved the other way, and lets it
 * glide to a stop.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Gallery;

/// <summary>Moves the scene with the arrow keys. Each press accelerates it, and drag slows it down.</summary>
public sealed class CameraMove : Component
{
    public float MovementForce = 900;
    public float Drag = 2.5f;

    private Vector2 _speed;

    protected internal override void Update()
    {
        var push = new Vector2(Pressed(Key.Left) - Pressed(Key.Right), Pressed(Key.Down) - Pressed(Key.Up));
        // Opposite keys cancel out, and normalising a zero vector would give invalid numbers.
        if (push != Vector2.Zero)
        {
            _speed += Vector2.Normalize(push) * MovementForce;
        }

        if (_speed != Vector2.Zero)
        {
            float seconds = (float)App.Clock.DeltaTime;
            Transform.AnchoredPosition += _speed * seconds;
            // The exponential makes the slowdown independent of the frame rate. It never reaches
            // zero by itself, so speeds below 1 are cut off.
            _speed = _speed.Length() < 1 ? Vector2.Zero : _speed * MathF.Exp(-Drag * seconds);
        }
    }

    private int Pressed(Key key) => App.Input.WasPressed(key) ? 1 : 0;
}
