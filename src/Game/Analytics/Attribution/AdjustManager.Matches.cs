/*
 * Reports finished matches to the attribution partner. LogMatchComplete compares the player's
 * number of played games with the milestones, sends a matching one through LogEventOnce, and then
 * sends the general event through LogEvent. Only the milestones are limited to one per player, by
 * a flag in the player's record.
 */
using System.Collections.Frozen;

namespace Studio.Game;

// The events for finished matches.
public sealed partial class AdjustManager
{
    public const string match_complete = "t6d2qk";
    public const string match_complete_1 = "a2h7sm";
    public const string match_complete_5 = "f9k3yt";
    public const string match_complete_10 = "u1c6wn";
    public const string match_complete_15 = "d4r9lo";
    public const string match_complete_20 = "j7b2xv";
    public const string match_complete_40 = "p5e8iq";
    public const string match_complete_60 = "s3g1zh";
    public const string match_complete_80 = "x6m4ua";
    public const string match_complete_100 = "l9t5fk";
    public const string greatplay_early_ltv = "n3v8xb";
    public const string greatplay_early_ltv_02 = "w5j1rc";
    public const string greatplay_early_ltv_03 = "z8p4ge";

    /// <summary>
    /// LogEventOnce builds its flag from the token, so a changed token counts as not yet sent.
    /// </summary>
    private static readonly FrozenDictionary<int, string> _matchMilestones = new Dictionary<int, string>
    {
        [1] = match_complete_1,
        [5] = match_complete_5,
        [10] = match_complete_10,
        [15] = match_complete_15,
        [20] = match_complete_20,
        [40] = match_complete_40,
        [60] = match_complete_60,
        [80] = match_complete_80,
        [100] = match_complete_100,
    }.ToFrozenDictionary();

    /// <summary>Does nothing, since only finished matches are reported.</summary>
    public void LogMatchInitiated()
    {
    }

    /// <summary>Reports a finished match. Some match counts also have an event of their own.</summary>
    public void LogMatchComplete()
    {
        // Without statistics the count is 0, which has no entry. Counts between milestones, such
        // as 7, match nothing either.
        if (_matchMilestones.TryGetValue(GameState.Player.PlayerStats?.GamesPlayed ?? 0, out string? milestone))
        {
            // Calling again while GamesPlayed is still 10 doesn't repeat match_complete_10.
            LogEventOnce(milestone);
        }

        LogEvent(match_complete);
    }
}
