/*
 * Turns the end of a match into changes to the player record. Create packs the match id and both
 * performances into a command, and Run looks the match up by that id, so the scores come from the
 * caller and the rest from the match itself. Run grants rewards, updates statistics and daily
 * scores, and then adds the id to ResolvedMatches, which it checks first to avoid counting a match
 * twice. The order matters: CountProgress reads the GamesPlayed that UpdateStats has just raised
 * for a classic match, and Prune needs the new id at the end of the list.
 */
namespace Studio.Game;

/// <summary>
/// Counts a finished match in the player record: grants rewards, updates statistics, and marks the match as counted. Each match is counted once.
/// </summary>
public sealed partial class ResolvedMatchCommand : ISimpleCommand, ICommandFinal
{
    /// <summary>
    /// Limits local bot matches only, while MaxMatches limits the whole list of counted matches.
    /// </summary>
    private const int MaxBotMatches = 20;
    private const int MaxMatches = 2500;
    private const double BrownPackChance = 0.75;

    /// <summary>Half of a match. Players who give up a bot match earlier haven't really played it.</summary>
    private const int TurnsOfRealMatch = 5;

    private static readonly Logger _log = Logger.For<ResolvedMatchCommand>();

    public static PlayerCommand Create(
        string matchId, MatchCompletionPerformance playerPerformance, MatchCompletionPerformance opponentPerformance) => new()
        {
            ResolvedMatch = new() { MatchId = matchId, PlayerPerformance = playerPerformance, OpponentPerformance = opponentPerformance },
        };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ResolvedMatch command.");
        var result = PlayerCommandResult.OK();
        if (player.ResolvedMatches.Contains(MatchId))
        {
            // A repeated command still succeeds, but it changes nothing and its result carries no
            // grants.
            _log.Error($"Match already resolved {MatchId}");
            return result;
        }

        if (ServiceLocator.Zomper.GetMatch(MatchId) is not { } match)
        {
            return PlayerCommandResult.Error($"There is no match {MatchId} to resolve");
        }

        result.GenericGrantsCommandResult = new() { Grants = { GrantMatchRewards(player, now, match, match.GetMatchTuning()!) } };
        if (match.IsClassicMatch)
        {
            UpdateStats(player, match);
            // Giving up after 4 turns counts as leaving, after 5 it doesn't. GamesPlayed includes
            // the match either way, so CountProgress subtracts this counter.
            if (match is { IsBotMatch: true, HasGivenUp: true } && ServiceLocator.Zomper.CountTurns(MatchId, player) < TurnsOfRealMatch)
            {
                player.IncrementCounter(Player.Counter_BotMatchesLeft, 1);
            }

            if (ServiceLocator.ZomperSeasons is { IsUnlocked: true } seasons)
            {
                seasons.RecordMatchResult(player, PlayerPerformance.DidWin);
            }
        }

        var kind = MatchKind.Of(match);
        if (kind is CountedMatch counted)
        {
            // The points of a match that was given up still enter the daily history, but the match
            // earns no progress.
            UpdateDailyLeaderboardStats(player, now);
            if (!match.HasGivenUp)
            {
                CountProgress(player);
                counted.CountDeed(player, match, PlayerPerformance);
            }
        }

        kind.CountPoints(player, match, PlayerPerformance.TotalPointsWon);
        player.PlayerTurnStates.Remove(MatchId);
        player.ResolvedMatches.Add(MatchId);
        Prune(player, match.LocalMatch);
        return result;
    }

    /// <summary>Counts the match as a completed level. Adverts, invitations and leaderboards use this number as the player's progress.</summary>
    private static void CountProgress(Player player)
    {
        var history = player.PlayerHistory ??= new();

        // Older player records only have the number of matches.
        int played = (player.PlayerStats?.GamesPlayed ?? 0) - player.GetCounterValue(Player.Counter_BotMatchesLeft);
        // A total of 0 means that it was never set, so it starts from the statistics. With 11
        // games played, including this one, and 2 left early, it becomes 9, and the next match
        // makes it 10. The minimum of 1 stands for this match.
        history.TotalLevelsCompleted = history.TotalLevelsCompleted == 0 ? Math.Max(played, 1) : history.TotalLevelsCompleted + 1;
        player.HighestLevelCompleted = history.TotalLevelsCompleted;
        player.DailyLevelsCompleted++;
    }

    /// <summary>A draw earns the same rewards as a loss. Players who give up get nothing.</summary>
    private List<Grant> GrantMatchRewards(Player player, DateTime now, Match match, MatchTuningComponent tuning)
    {
        if (match.HasGivenUp)
        {
            return [];
        }

        List<Grant> rewards = [.. PlayerPerformance.DidWin ? tuning.WinRewards : tuning.LoseRewards];
        // A win adds one pack to the tuning's rewards: brown if the random number is below 0.75,
        // otherwise green.
        if (PlayerPerformance.DidWin && ServiceLocator.AlbumEventManager.ShouldShowAlbumFeature())
        {
            bool isBrown = GameApp.Current.Random.NextDouble() < BrownPackChance;
            int pack = isBrown ? KnownETs.AlbumPackBrown : KnownETs.AlbumPackGreen;
            rewards.Add(new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = pack });
        }

        return ServiceLocator.Grants.ProcessGrants(rewards, player, now, new GrantContext(GrantContextType.MatchWin)).Given;
    }

    private void UpdateStats(Player player, Match match)
    {
        var (opponentId, wasBotMatch) = (match.OpponentId, match.IsBotMatch);
        var stats = player.PlayerStats ??= new();
        stats.GamesPlayed++;
        player.IncrementCounter("GamesPlayedToday", 1);
        stats.BotGamesPlayed += wasBotMatch ? 1 : 0;
        // A draw enters neither branch. It raises GamesPlayed but leaves the win streak and the
        // counts of wins and losses as they are.
        if (PlayerPerformance.DidWin)
        {
            stats.BotGamesWon += wasBotMatch ? 1 : 0;
            stats.GamesWon++;
            // The streak gets the time of the last move, not the time of counting, because a match
            // may be counted long after it was played.
            player.ExtendWinStreak(match.LastMoveOn);
            stats.OpponentWins.AddOrIncrement(opponentId, 1);
        }
        else if (!PlayerPerformance.DidDraw)
        {
            player.BreakWinStreak(match.LastMoveOn);
            stats.GamesLost++;
            stats.OpponentLosses.AddOrIncrement(opponentId, 1);
        }

        int points = PlayerPerformance.TotalPointsWon;
        stats.HighestScore = Math.Max(stats.HighestScore, points);
        // Rebuilds the old total from the rounded average. An average of 100 over 4 games and a
        // new score of 150 give (150 + 100 * 4) / 5 = 110. GamesPlayed was raised above, so it
        // must include this match here.
        stats.AverageScore = (int)Math.Round((points + ((double)stats.AverageScore * (stats.GamesPlayed - 1))) / stats.GamesPlayed);
    }

    /// <summary>Removes old bot matches, and limits the list of counted matches.</summary>
    private static void Prune(Player player, LocalMatch? match)
    {
        if (match?.LocalMatchType == LocalMatchType.Bot)
        {
            // Ids are added at the end, so the oldest come first and SkipLast spares the newest
            // 20, including this match. With 23 bot matches, the first 3 are forgotten.
            var oldBotMatches = player.ResolvedMatches
                .Where(id => player.LocalMatches.GetValueOrDefault(id)?.LocalMatchType == LocalMatchType.Bot)
                .SkipLast(MaxBotMatches);
            foreach (string id in oldBotMatches.ToList())
            {
                player.ForgetMatch(id);
            }
        }

        // Drops the oldest matches of whatever kind. The loop relies on ForgetMatch removing the
        // id from ResolvedMatches, or it wouldn't end.
        while (player.ResolvedMatches.Count > MaxMatches)
        {
            player.ForgetMatch(player.ResolvedMatches[0]);
        }
    }
}
