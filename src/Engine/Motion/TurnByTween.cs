/*
 * Works out the angles at each step from those stored when the tween begins, so that steps don't
 * add up.
 */
using System.Numerics;

namespace Studio.Engine;

/// <summary>Adds a rotation about the target's own axes to its current one.</summary>
internal sealed class TurnByTween(Tweens runner, RectTransform target, Vector3 degrees, float seconds) : Tween(runner, target, seconds)
{
    private Vector3 _start;

    private protected override void Begin() => _start = target.LocalAngles;

    private protected override void Show(int round, float part)
    {
        var added = degrees * Eased(round, part);
        // Turns about Z alone are summed, which keeps full rounds: 30 plus 720 ends at 750.
        bool isFlat = _start.X == 0 && _start.Y == 0 && degrees.X == 0 && degrees.Y == 0;
        target.LocalAngles = isFlat ? _start + added : EulerAngles.Of(EulerAngles.ToMatrix(added) * EulerAngles.ToMatrix(_start));
    }
}
