/*
 * Runs the tweens behind Play. PlayIcon pops the icon up and holds it first, while PlayClone sets
 * off at once. Both use Fly for the path to _end and Fade for the last fifth of the flight, which
 * also schedules AlmostComplete, so the task completes before Arrive destroys the object.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

public sealed partial class Doober
{
    private void PlayIcon()
    {
        float takeOff = ScaleDuration + HoldDelay;
        Transform.LocalScale = new Vector3(0.5f);
        Transform.ScaleTo(1.5f, ScaleDuration).Ease(Ease.OutBack);
        Fly(takeOff).OnComplete(Arrive);
        Transform.ScaleTo(0.8f, FlyDuration * 0.2f).Delay(takeOff + FlyDuration * 0.8f);
        Fade(takeOff);
    }

    private void PlayClone(SceneObject clone)
    {
        clone.SetActive(true);
        Icon.SceneObject.SetActive(false);
        clone.Transform.ScaleTo(1.5f, FlyDuration).Ease(Ease.Linear);
        Fly(0).OnComplete(Arrive);
        Fade(0);
    }

    private void Fade(float takeOff)
    {
        IconGroup.FadeTo(0, FlyDuration * 0.2f).Delay(takeOff + FlyDuration * 0.8f);
        // With the default times, PlayIcon fades from 0.9 s, calls this at 0.95 s and arrives at 1
        // s.
        Tween.Call(takeOff + FlyDuration * 0.9f, AlmostComplete).On(this);
    }

    /// <summary>Moves vertically for half of the height first, then on to the target.</summary>
    private Tween Fly(float delay)
    {
        var start = Transform.Position;
        var way = _end - start;
        var bend = new Vector3(start.X + 0.1f * way.X, start.Y + 0.5f * way.Y, _end.Z);
        return Transform.FollowPath([bend, _end], FlyDuration).Delay(delay).OnStart(() => Trail?.Play());
    }

    private void AlmostComplete()
    {
        Trail?.Stop();
        _purse.Live()?.Land();
        _playPromise?.TrySetResult(true);
        // Cleared so that OnDestroy finds no promise left to end.
        _playPromise = null;
    }

    private void Arrive() => SceneObject.Destroy();
}
