using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Draws attention to objects from time to time: some wiggle, others pulse.</summary>
public sealed class Jiggler : Component
{
    /// <summary>The objects that rotate back and forth.</summary>
    public List<SceneObject> BackAndForth = [];

    /// <summary>The objects that grow and shrink.</summary>
    public List<SceneObject> Scale = [];

    /// <summary>Seconds between two animations.</summary>
    public float Delay = 4;

    /// <summary>Maximum rotation to each side in degrees.</summary>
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
