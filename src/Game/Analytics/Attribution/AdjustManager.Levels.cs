/*
 * Reports each level-up to the attribution partner through LogEvent. LogLevelUp looks the level up
 * in _levels, sends that level's own token if there is one, and then sends the token shared by all
 * levels. Nothing is remembered between calls, so a second call with the same level sends the same
 * events again.
 */
using System.Collections.Frozen;

namespace Studio.Game;

// The events for the levels that players reach.
public sealed partial class AdjustManager
{
    public const string xp_level_2 = "bkq6qf";
    public const string xp_level_3 = "i8oygn";
    public const string xp_level_4 = "f7esqj";
    public const string xp_level_5 = "z6u3jn";
    public const string xp_level_6 = "f4pyho";
    public const string xp_level_7 = "s6kspf";
    public const string xp_level_8 = "fig8xh";
    public const string xp_level_9 = "x3e7so";
    public const string xp_level_10 = "uyvec3";
    public const string xp_level_11 = "adb5m6";
    public const string xp_level_12 = "uwdif4";
    public const string xp_level_13 = "rns2t3";
    public const string xp_level_14 = "dwj6vu";
    public const string xp_level_15 = "j4vafk";
    public const string xp_level_16 = "a7y4bf";
    public const string xp_level_17 = "qnycd5";
    public const string xp_level_18 = "irfsz2";
    public const string xp_level_19 = "j5dbs8";
    public const string xp_level_20 = "gze3v8";
    /// <summary>
    /// From here on the levels have gaps: only even ones up to 50 have a token, plus 25.
    /// </summary>
    public const string xp_level_22 = "k4wsz5";
    public const string xp_level_24 = "xxouv5";
    public const string xp_level_25 = "ddi7xy";
    public const string xp_level_26 = "bwfta5";
    public const string xp_level_28 = "jwf7d8";
    public const string xp_level_30 = "g6hvs7";
    public const string xp_level_32 = "rhx7br";
    public const string xp_level_34 = "c8hwhd";
    public const string xp_level_36 = "zmb7t2";
    public const string xp_level_38 = "g6z2va";
    public const string xp_level_40 = "h3weh4";
    public const string xp_level_42 = "c9z5aj";
    public const string xp_level_44 = "mcz4oo";
    public const string xp_level_46 = "f8q9ps";
    public const string xp_level_48 = "t7f4jk";
    public const string xp_level_50 = "y2g5r9";

    /// <summary>Sent for every level.</summary>
    public const string xp_level_any = "a8h6ps";

    /// <summary>
    /// Lists the levels that have an event of their own. A new constant has no effect on LogLevelUp
    /// until it is added here too, under the level's number.
    /// </summary>
    private static readonly FrozenDictionary<int, string> _levels = new Dictionary<int, string>
    {
        [2] = xp_level_2,
        [3] = xp_level_3,
        [4] = xp_level_4,
        [5] = xp_level_5,
        [6] = xp_level_6,
        [7] = xp_level_7,
        [8] = xp_level_8,
        [9] = xp_level_9,
        [10] = xp_level_10,
        [11] = xp_level_11,
        [12] = xp_level_12,
        [13] = xp_level_13,
        [14] = xp_level_14,
        [15] = xp_level_15,
        [16] = xp_level_16,
        [17] = xp_level_17,
        [18] = xp_level_18,
        [19] = xp_level_19,
        [20] = xp_level_20,
        [22] = xp_level_22,
        [24] = xp_level_24,
        [25] = xp_level_25,
        [26] = xp_level_26,
        [28] = xp_level_28,
        [30] = xp_level_30,
        [32] = xp_level_32,
        [34] = xp_level_34,
        [36] = xp_level_36,
        [38] = xp_level_38,
        [40] = xp_level_40,
        [42] = xp_level_42,
        [44] = xp_level_44,
        [46] = xp_level_46,
        [48] = xp_level_48,
        [50] = xp_level_50,
    }.ToFrozenDictionary();

    /// <summary>Reports a new level. The first levels and some later ones also have an event of their own.</summary>
    public void LogLevelUp(int level)
    {
        // Only the exact level counts. If a player goes from 4 to 6 with a single call for 6, the
        // event for 5 isn't sent. Levels without an entry, such as 1, 21 or 51, are no error and
        // skip this step.
        if (_levels.TryGetValue(level, out string? reached))
        {
            LogEvent(reached);
        }

        // Sent outside the condition, so level 25 gives two events, xp_level_25 and this one,
        // while level 21 gives only this one.
        LogEvent(xp_level_any);
    }
}
