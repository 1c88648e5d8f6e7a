using System.Numerics;

namespace Studio.Engine;

/// <summary>The keyframes of one property of one part. Without a part, it is the player's own object.</summary>
public sealed record ClipTrack(string? Part, ClipProperty Property, IReadOnlyList<ClipKey> Keys)
{
    /// <summary>Returns the value at a time. Before the first key and after the last one it is constant.</summary>
    public Vector3 At(float time)
    {
        for (int i = 0; i < Keys.Count; i++)
        {
            var key = Keys[i];
            if (time >= key.Time)
            {
                continue;
            }

            if (i == 0 || Property == ClipProperty.Active)
            {
                return Keys[Math.Max(0, i - 1)].Value;
            }

            var before = Keys[i - 1];
            return Mix.Of(before.Value, key.Value, Easing.At(key.Ease, (time - before.Time) / (key.Time - before.Time)));
        }

        return Keys[^1].Value;
    }
}
