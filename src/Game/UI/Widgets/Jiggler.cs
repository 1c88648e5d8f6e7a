using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Draws the eye to things now and then: some wag, others pulse.</summary>
public sealed class Jiggler : Component
{
    /// <summary>What turns to and fro.</summary>
    public List<SceneObject> BackAndForth = [];

    /// <summary>What grows and shrinks.</summary>
    public List<SceneObject> Scale = [];

    /// <summary>Seconds from one time to the next.</summary>
    public float Delay = 4;

    /// <summary>How far the object turns to each side, in degrees.</summary>
    public float RotateAmount = 7;

    public float PunchAmount = 1.1f;
    public float JiggleDuration = 0.6f;

    private double _lastJiggleTime;

    public void JiggleNow()
    {
        float step = JiggleDuration / 4;
        foreach (var item in BackAndForth.Where(item => item.Exists()))
        {
            new Sequence()
                .Append(item.Transform.TurnTo(-RotateAmount, step).Ease(Ease.OutBack))
                .Append(item.Transform.TurnTo(RotateAmount, step * 2).Ease(Ease.OutBack))
                .Append(item.Transform.TurnTo(0, step).Ease(Ease.OutBack));
        }

        foreach (var item in Scale.Where(item => item.Exists()))
        {
            new Sequence()
                .Append(item.Transform.ScaleTo(PunchAmount, step))
                .Insert(step * 2, item.Transform.ScaleTo(Vector3.One, step));
        }
    }

    protected override void OnEnable() => _lastJiggleTime = App.Clock.RealTime;

    protected override void Update()
    {
        if (App.Clock.RealTime - _lastJiggleTime > Delay)
        {
            _lastJiggleTime = App.Clock.RealTime;
            JiggleNow();
        }
    }
}
