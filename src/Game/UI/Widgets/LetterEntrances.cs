using Studio.Engine;

namespace Studio.Game;

/// <summary>Calculates the pose of a letter during its entrance.</summary>
public static class LetterEntrances
{
    /// <summary>Duration of each letter's animation.</summary>
    public const float Seconds = 0.3f;

    /// <param name="entrance">The kind of animation.</param>
    /// <param name="time">Seconds since this letter's animation started.</param>
    public static LetterPose PoseAt(LetterEntrance entrance, float time, float size)
    {
        float part = Math.Clamp(time / Seconds, 0, 1);
        if (part <= 0)
        {
            return new LetterPose(Alpha: 0);
        }

        float eased = Easing.At(Ease.OutBack, part);
        float alpha = Math.Clamp(part * 3, 0, 1);
        return entrance switch
        {
            LetterEntrance.Pop => new LetterPose(Scale: eased, Alpha: alpha),
            LetterEntrance.Rise => new LetterPose(Y: (1 - eased) * size * 0.6f, Alpha: alpha),
            _ => new LetterPose(Alpha: alpha),
        };
    }
}
