namespace Studio.Game;

/// <summary>The ladder of prizes for wins in a row.</summary>
public sealed class WinStreakLadderManager
{
    /// <summary>One win is no streak that anybody could lose.</summary>
    public const int ShortestStreak = 2;

    /// <summary>Beyond the last prize that the content names, it comes again after so many wins.</summary>
    private const int RepeatedEvery = 5;

    /// <summary>Who has won so often knows the ladder: it comes for prizes and lost streaks, and the panel of the end counts all other wins.</summary>
    private const int MatchesWithEachRung = 50;

    /// <summary>
    /// The prizes of a part of the ladder: those that the content names for less than <paramref name="toStreak"/> wins, then the last of
    /// them again and again, up to and with it.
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

    /// <summary>A number on the panel is enough for a win: it has brought no prize, and the player has seen the ladder often.</summary>
    public static bool IsToldInPassing(MatchEndSummary end) =>
        end.outcome == MatchEndSummary.Outcome.Won && end.Brought.StreakPrize.Count == 0 && GameState.Player.PlayerStats?.GamesPlayed > MatchesWithEachRung;

    /// <summary>The match that ran out while the player was away and has broken his streak, if he hasn't been told of it.</summary>
    public static MatchEndSummary? FindBrokenAway() => FindLostAway().FirstOrDefault(WinStreakLadderDialog.ShouldShow);

    /// <summary>Tells of the streak before the next match, and offers to keep it.</summary>
    public static async Task TellOfBrokenAway(MatchEndSummary ended)
    {
        await WinStreakLadderDialog.Display(matchWon: false, ended.Brought.WinStreak, [], hasRunOut: true);

        // Others that ran out with it have nothing more to tell.
        foreach (var told in FindLostAway().ToList())
        {
            await told.MarkSeen();
        }
    }

    /// <summary>The matches that ran out while the player was away, and of which he hasn't been told.</summary>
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

    /// <summary>Pays what the player has reached by a match that is being booked. The ladder shows it later, or never, if the game is left.</summary>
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
