/*
 * Checks position, scale and rotation tweens by stepping an engine through frames of known length
 * and comparing the transform after each step. The tests share one app and one object, which xUnit
 * creates afresh for each test. Most expected values follow from linear easing, so they can be
 * worked out by hand. Dispose also takes part in the checking, because it fails a test whose
 * engine logged an error.
 */
using System.Numerics;

namespace Studio.Engine.Tests.Motion;

public sealed class MovementTest : IDisposable
{
    /// <summary>
    /// Field initialisers run in textual order, so the engine exists before the scene object below
    /// is created. The fixed seed makes the engine's random numbers repeat from run to run.
    /// </summary>
    private readonly EngineApp _app = new(new HeadlessHost(108, 192)) { Random = new Random(7) };
    private readonly RectTransform _place = new SceneObject("node").Transform;

    public void Dispose()
    {
        Assert.Empty(_app.Log.Errors);
        _app.Dispose();
    }

    [Fact]
    public void The_most_recent_tween_determines_the_final_position()
    {
        bool isOlderDone = false;
        _place.MoveXTo(100, 1).OnComplete(() => isOlderDone = true);
        _app.Frame(0.25);
        // The newer tween ends at 0.5 s while the older one runs until 1 s. The older one must
        // still complete then, but without pulling X from -50 to 100.
        _place.MoveXTo(-50, 0.25f);
        _app.Frame(0.25);
        Assert.Equal(-50, _place.AnchoredPosition.X);
        _app.Frame(0.5);
        Assert.Equal((-50, true), (_place.AnchoredPosition.X, isOlderDone));
    }

    [Fact]
    public void An_endless_tween_takes_effect_again_after_a_newer_tween_ends()
    {
        _place.ScaleTo(2, 1).Ease(Ease.Linear).Loop(LoopKind.Yoyo);
        _place.ScaleTo(5, 0.5f);
        _app.Frame(0.5);
        Assert.Equal(5, _place.LocalScale.X);
        // At 0.75 s the endless tween alone is left. It kept counting time while hidden by the
        // newer one: 1 + 0.75 × (2 - 1) = 1.75.
        _app.Frame(0.25);
        Assert.Equal(1.75f, _place.LocalScale.X);
    }

    [Theory]
    [InlineData(1, 1f)]
    [InlineData(8, 0.1f)]
    [InlineData(10, 10f)]
    public void A_punch_animation_overshoots_and_returns_to_the_original_scale(int vibrato, float elasticity)
    {
        _place.LocalScale = new Vector3(2);
        _place.PunchScale(0.5f, 0.5f, vibrato, elasticity);
        var seen = new List<float>();
        // 100 frames of 0.005 s cover the whole 0.5 s, so the last sample is the resting scale.
        for (int i = 0; i < 100; i++)
        {
            _app.Frame(0.005);
            seen.Add(_place.LocalScale.X);
        }

        Assert.Equal(2.5f, seen.Max(), 0.02f);
        Assert.InRange(seen.Min(), 1.5f, 2);
        Assert.Equal(2, seen[^1]);
    }

    [Fact]
    public void Overlapping_shakes_end_at_the_original_position()
    {
        _place.AnchoredPosition = new Vector2(30, 40);
        _place.Shake(20, 0.5f);
        _app.Frame(0.12);
        Assert.InRange(Vector2.Distance(new Vector2(30, 40), _place.AnchoredPosition), 1, 21);
        // The second shake starts while the first still displaces the object, so it must not take
        // the displaced position as its place of rest.
        _place.Shake(20, 0.5f);
        _app.RunFor(1);
        Assert.Equal(new Vector2(30, 40), _place.AnchoredPosition);
    }

    [Fact]
    public void A_jump_rises_and_lands_the_requested_number_of_times()
    {
        _place.JumpTo(new Vector3(100, 0, 0), 80, 1, jumps: 2).Ease(Ease.Linear);
        _app.Frame(0.25);
        // Two jumps in 1 s last 0.5 s each, so 0.25 s is the peak of the first and 0.5 s its
        // landing.
        Assert.Equal(new Vector2(25, 80), _place.AnchoredPosition);
        _app.Frame(0.25);
        Assert.Equal(new Vector2(50, 0), _place.AnchoredPosition);
        _app.Frame(0.5);
        Assert.Equal(new Vector2(100, 0), _place.AnchoredPosition);
    }

    [Fact]
    public void An_object_follows_a_path_through_its_points_at_constant_speed()
    {
        _place.FollowPath([new Vector3(300, 0, 0), new Vector3(400, 0, 0)], 1).Ease(Ease.Linear);
        _app.Frame(0.75);
        // The path is 300 + 100 = 400 long, so 300 is reached at 0.75 s. Equal time per segment
        // would already give 350 here.
        Assert.Equal(300, _place.AnchoredPosition.X, 1f);
        _app.Frame(0.125);
        Assert.Equal(350, _place.AnchoredPosition.X, 1f);
        _app.Frame(0.125);
        Assert.Equal(new Vector2(400, 0), _place.AnchoredPosition);
    }

    [Fact]
    public void Objects_reach_world_positions_under_rotated_and_scaled_parents()
    {
        var parent = new SceneObject("parent").Transform;
        parent.Rotation = 90;
        parent.LocalScale = new Vector3(2);
        _place.SceneObject.SetParent(parent.SceneObject);
        // Under a parent turned by 90°, world X depends on local Y and vice versa. The two
        // simultaneous tweens must therefore not undo each other's axis.
        _place.MoveWorldXTo(100, 0.5f);
        _place.MoveWorldYTo(60, 0.5f);
        _app.Frame(0.5);
        Assert.True(Vector3.Distance(new Vector3(100, 60, 0), _place.Position) < 0.01f, $"{_place.Position}");
    }

    [Fact]
    public void Relative_rotations_use_the_local_axes_of_the_object()
    {
        _place.TurnBy(new Vector3(0, 0, 45), 0.1f);
        _app.Frame(0.1);
        _place.TurnBy(new Vector3(0, 0, -405), 0.1f);
        _app.Frame(0.1);
        // 45 - 405 = -360: the angle keeps its full turns and is not reduced to 0.
        Assert.Equal(-360, _place.Rotation, 0.001f);

        // After a rotation by 90° around z, the object's own x axis is the screen's y axis.
        _place.LocalAngles = new Vector3(0, 0, 90);
        _place.TurnBy(new Vector3(60, 0, 0), 0.1f);
        _app.Frame(0.1);
        var tip = Vector3.TransformNormal(Vector3.UnitX, _place.LocalToWorld);
        var side = Vector3.TransformNormal(Vector3.UnitY, _place.LocalToWorld);
        Assert.True(Vector3.Distance(Vector3.UnitY, tip) < 0.001f, $"{tip}");
        // The object's y axis pointed to screen -x before the turn, and tilting it by 60° leaves
        // -cos 60° = -0.5.
        Assert.Equal(-0.5f, side.X, 0.001f);
    }
}
