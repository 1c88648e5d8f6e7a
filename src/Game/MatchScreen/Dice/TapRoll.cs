using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A decorative die that hops and lands on another side. Adjacent dice hop one after another.</summary>
public sealed class TapRoll : Component
{
    private const double StepSeconds = 0.05;
    private const float HopSeconds = 0.46f;
    private const float RollSeconds = 0.68f;
    private const float HopHeight = 0.9f;
    private const int Rounds = 2;

    private Quaternion _rest;

    private Cube Cube => field ??= GetComponent<Cube>()!;

    /// <summary>Shows the die in the look that a player has chosen.</summary>
    public void Dress(long playerId) => DiceLook.Dress(Cube, DiceLook.Of(playerId));

    /// <summary>Makes the die hop once. Another tap restarts the animation.</summary>
    public async Task Begin()
    {
        await GameApp.Current.Waits.Seconds(SceneObject.SiblingIndex * StepSeconds);
        if (IsDestroyed)
        {
            return;
        }

        Cube.KillTweens();
        var end = Quaternion.Concatenate(Cube.Showing(1 + App.Random.Next(6)), _rest);
        var axis = Vector3.Normalize(new Vector3(1, App.Random.NextSingle() - 0.5f, App.Random.NextSingle() - 0.5f));
        await Tween.Value(0f, 1f, RollSeconds, part =>
        {
            float left = 1 - MathF.Sin(part * MathF.PI / 2);
            Cube.Turn = Quaternion.Concatenate(end, Quaternion.CreateFromAxisAngle(axis, left * Rounds * MathF.Tau));
            Cube.Lift = HopHeight * MathF.Sin(MathF.Min(1, part * RollSeconds / HopSeconds) * MathF.PI);
        }).Ease(Ease.Linear).On(Cube).Ended;
    }

    protected override void Awake()
    {
        _rest = Cube.Turn;
        Cube.Turn = Quaternion.Concatenate(Cube.Showing(1 + SceneObject.SiblingIndex * 2), _rest);
    }
}
