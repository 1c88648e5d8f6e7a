namespace Studio.Game;

/// <summary>Manages the ladder of prizes for consecutive wins.</summary>
public sealed class WinStreakLadderManager
{
    /// <summary>The shortest streak that can be lost. A single win doesn't count as one.</summary>
    public const int ShortestStreak = 2;

    /// <summary>After the last prize in the content, that prize is repeated at every multiple of this number of wins.</summary>
    private const int RepeatedEvery = 5;

    /// <summary>
    /// Number of matches during which the ladder is shown after every win. Later, it is only shown for prizes and lost streaks; the end panel counts
    /// all other wins.
    /// </summary>
    private const int MatchesWithEachRung = 50;

    /// <summary>
    /// Returns the prizes between two lengths of the streak. Prizes from the content are included below <paramref name="toStreak"/>, repeated ones up
    /// to and including it.
    /// </summary>
    public List<WinStreakLadderReward> GetWinStreakRewards(int fromStreak, int toStreak)
    {
        var all = ET.Get(KnownETs.FeatureWinStreakLadder)?.Components?.WinStreakLadder?.StreakRewards ?? [];
        var rewards = all.Where(reward => fromStreak <= reward.TargetWinStreak && reward.TargetWinStreak < toStreak).ToList();
        if (all is [.., var last])
        {
            for (int streak = Math.Max(fromStreak, last.TargetWinStreak + 1); streak <= toStreak; streak++)
            {
                if (streak % RepeatedEvery == 0)
                {
                    rewards.Add(new(last) { TargetWinStreak = streak });
                }
            }
        }

        return rewards;
    }

    /// <summary>
    /// Returns true if a win is only counted on the end panel, because it has earned no prize and the player knows the ladder well.
    /// </summary>
    public static bool IsToldInPassing(MatchEndSummary end) =>
        end.outcome == MatchEndSummary.Outcome.Won && end.Brought.StreakPrize.Count == 0 && GameState.Player.PlayerStats?.GamesPlayed > MatchesWithEachRung;

    /// <summary>
    /// Returns the match that expired while the player was away and broke their streak, or null if there is none or they already know.
    /// </summary>
    public static MatchEndSummary? FindBrokenAway() => FindLostAway().FirstOrDefault(WinStreakLadderDialog.ShouldShow);

    /// <summary>Tells the player about the lost streak before the next match, and offers to restore it.</summary>
    public static async Task TellOfBrokenAway(MatchEndSummary ended)
    {
        await WinStreakLadderDialog.Display(matchWon: false, ended.Brought.WinStreak, [], hasRunOut: true);

        // Other matches that expired in the meantime have nothing more to report.
        foreach (var told in FindLostAway().ToList())
        {
            await told.MarkSeen();
        }
    }

    /// <summary>Returns the lost matches that expired while the player was away, and that they haven't been told about.</summary>
    private static IEnumerable<MatchEndSummary> FindLostAway()
    {
        var player = GameState.Player;
        var service = ServiceLocator.Social.Matches.AllMatches;
        return player.UnseenMatchEnds
            .Select(end => (End: end, Match: player.LocalMatches.GetValueOrDefault(end.MatchId)?.ToMatch() ?? service.GetValueOrDefault(end.MatchId)))
            .Where(ended => ended.Match is { TimedOut: true, DeserializedGameState: { MyPlayer: not null, OpponentPlayer: not null } })
            .Select(ended => new MatchEndSummary(ended.Match!, ended.End))
            .Where(ended => ended.outcome == MatchEndSummary.Outcome.Lost);
    }

    /// <summary>
    /// Grants the prize that the player has reached with a match. The ladder shows it later, or never if the player quits before that.
    /// </summary>
    public async Task PayForMatch(Match match, MatchEndSummary summary)
    {
        if (!match.IsClassicMatch || summary.outcome != MatchEndSummary.Outcome.Won || !Feature.IsUnlocked(KnownETs.FeatureWinStreakLadder))
        {
            return;
        }

        int streak = summary.Brought.WinStreak = GameState.Player.PlayerStats.CurrentWinStreak;
        if (GetWinStreakRewards(streak, streak + 1).Find(reward => reward.TargetWinStreak == streak) is { } reached)
        {
            summary.Brought.StreakPrize.Add((await WinStreakLadderClaimRewardsCommand.Create(reached.Rewards).Enqueue()).Given);
        }
    }
}
