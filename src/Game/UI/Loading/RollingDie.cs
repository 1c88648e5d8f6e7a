using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A die that hops and shows another face each time, for whoever waits.</summary>
public sealed class RollingDie : Component
{
    private const double HopSeconds = 0.62;
    private const double RestSeconds = 0.28;

    public Picture Face = null!;
    public CanvasGroup Ground = null!;
    public float Height = 170;

    private Vector2 _place;
    private double _start;
    private int _face = 6;
    private long _hop;

    protected override void Awake() => _place = Face.Transform.AnchoredPosition;

    protected override void OnEnable() => _start = App.Clock.Time;

    protected override void Update()
    {
        double time = App.Clock.Time - _start;
        long hop = (long)(time / (HopSeconds + RestSeconds));
        float part = (float)Math.Min(1, time % (HopSeconds + RestSeconds) / HopSeconds);
        float rest = (float)Math.Clamp((time % (HopSeconds + RestSeconds) - HopSeconds) / RestSeconds, 0, 1);
        float up = 4 * part * (1 - part);
        if (part > 0.5f && _hop == hop)
        {
            // The face changes at the top, where the die turns fastest.
            _hop++;
            _face = (_face + App.Random.Next(5)) % 6 + 1;
            Face.Sprite = App.Sprites.Find($"icons/dice-{_face}");
        }

        float squash = part < 1 ? 0 : 0.14f * MathF.Sin(rest * MathF.PI) * (1 - rest);
        Face.Transform.AnchoredPosition = _place + new Vector2(0, up * Height - squash * Face.Transform.Height / 2);
        Face.Transform.LocalScale = new Vector3(1 + squash, 1 - squash, 1);
        Face.Transform.Rotation = -360 * part * part * (3 - 2 * part);
        Ground.Alpha = 1 - 0.6f * up;
        Ground.Transform.LocalScale = new Vector3(1 - 0.35f * up);
    }
}
