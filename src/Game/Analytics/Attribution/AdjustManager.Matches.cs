using System.Collections.Frozen;

namespace Studio.Game;

// The events of finished matches.
public sealed partial class AdjustManager
{
    public const string match_complete = "t6d2qk";
    public const string greatplay_early_ltv = "n3v8xb";
    public const string greatplay_early_ltv_02 = "w5j1rc";
    public const string greatplay_early_ltv_03 = "z8p4ge";

    private static readonly FrozenDictionary<int, string> _matchMilestones = new Dictionary<int, string>
    {
        [1] = "a2h7sm",
        [5] = "f9k3yt",
        [10] = "u1c6wn",
        [15] = "d4r9lo",
        [20] = "j7b2xv",
        [40] = "p5e8iq",
        [60] = "s3g1zh",
        [80] = "x6m4ua",
        [100] = "l9t5fk",
    }.ToFrozenDictionary();

    /// <summary>The service wants to know of finished matches only.</summary>
    public void LogMatchInitiated()
    {
    }

    /// <summary>Tells of a finished match, and of the first ones by their number.</summary>
    public void LogMatchComplete()
    {
        if (_matchMilestones.TryGetValue(GameState.Player.PlayerStats?.GamesPlayed ?? 0, out string? milestone))
        {
            LogEventOnce(milestone);
        }

        LogEvent(match_complete);
    }
}
