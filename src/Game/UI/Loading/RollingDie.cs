using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A die that hops and rolls over to another side each time, for whoever waits.</summary>
public sealed class RollingDie : Component, IMovesAlone
{
    private const float HopSeconds = 0.75f;
    private const float RestSeconds = 0.3f;

    /// <summary>A little from above, so that two more sides can be seen.</summary>
    private static readonly Quaternion Tilt = Quaternion.CreateFromYawPitchRoll(-0.45f, 0.38f, 0.06f);

    public Cube Die = null!;

    /// <summary>How high it hops, in its own edges.</summary>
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
        // One whole turn on top of the way to the next side.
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
