using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A loading animation: a die that hops and lands on a different side each time.</summary>
public sealed class RollingDie : Component, IMovesAlone
{
    private const float HopSeconds = 0.75f;
    private const float RestSeconds = 0.3f;

    /// <summary>Tilts the die, so that two more sides are visible.</summary>
    private static readonly Quaternion Tilt = Quaternion.CreateFromYawPitchRoll(-0.45f, 0.38f, 0.06f);

    public Cube Die = null!;

    /// <summary>Height of a hop, as a multiple of the die's edge.</summary>
    public float Height = 0.95f;

    private Quaternion _from = Quaternion.Concatenate(Cube.Showing(6), Tilt);
    private Quaternion _to;
    private Vector3 _axis;
    private float _time;

    protected override void OnEnable()
    {
        Die.Turn = _from;
        Throw();
    }

    protected override void Update() => Move(App.StepAlone);

    public void Move(float seconds)
    {
        _time += seconds;
        if (_time > HopSeconds + RestSeconds)
        {
            Throw();
        }

        float part = MathF.Min(1, _time / HopSeconds);
        float rest = Math.Clamp((_time - HopSeconds) / RestSeconds, 0, 1);
        Die.Lift = 4 * part * (1 - part) * Height;
        // Adds a full turn to the rotation towards the next side.
        float eased = part * part * (3 - 2 * part);
        Die.Turn = Quaternion.Concatenate(Quaternion.Slerp(_from, _to, eased), Quaternion.CreateFromAxisAngle(_axis, MathF.Tau * eased));
        float squash = part < 1 ? 0 : 0.13f * MathF.Sin(rest * MathF.PI) * (1 - rest);
        Die.Transform.LocalScale = new Vector3(1 + squash, 1 - squash, 1);
    }

    private void Throw()
    {
        _time = 0;
        _from = Die.Turn;
        int side = (Die.ShownSide + App.Random.Next(5)) % 6 + 1;
        _to = Quaternion.Concatenate(Cube.Showing(side), Tilt);
        _axis = Vector3.Normalize(new Vector3(-1, 0.5f - App.Random.NextSingle(), 0));
    }
}
