namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>
    /// Returns how the finished match ended, and counts it if that hasn't been done yet. The rewards are only included until the end has been marked
    /// as seen.
    /// </summary>
    /// <param name="isSeen">
    /// False if the caller marks the end as seen once the player has collected the rewards. If the game is killed before that, the end is shown
    /// again.
    /// </param>
    public async Task<MatchEndSummary> ProcessMatchEnd(bool isSeen = true)
    {
        MatchEnd? unseen = null;
        await ServiceLocator.SimulationManager.SaveTogether(async () =>
        {
            await ServiceLocator.Zomper.CountEnd(_matchId);
            unseen = Player.FindUnseenEnd(_matchId)?.Clone();
            if (unseen is not null && isSeen)
            {
                await KeepMatchEndCommand.CreateSeen(_matchId).Enqueue();
            }
        });
        return new MatchEndSummary(GameMatch, unseen) { timerDisabled = IsTimerDisabled, isViewingResolvedMatch = unseen is null };
    }

    /// <summary>Counts the finished match in the player record, and stores its results until the player sees the end.</summary>
    internal async Task CountEnd()
    {
        if (IsResolved)
        {
            return;
        }

        // The game may have been closed, or the connection lost, before the reply to the last turn arrived.
        await Player.ChangeByItself(BookTurnHandedIn);
        var summary = new MatchEndSummary(GameMatch);
        summary.Brought.CupsOfThrows = PlayerTurnState.Cups;
        await Player.ChangeByItself(() => PointsReceipts.During(NameWithTime, () => ServiceLocator.SimulationManager.SaveTogether(async () =>
        {
            int streak = Player.PlayerStats?.CurrentWinStreak ?? 0;
            var result = await ResolvedMatchCommand.Create(_matchId, summary.playerPerformance, summary.opponentPerformance).Enqueue();
            summary.Brought.WinStreak = Math.Max(streak - (Player.PlayerStats?.CurrentWinStreak ?? 0), 0);
            summary.grants = [.. result.GenericGrantsCommandResult?.Grants ?? []];
            await HandleMatchEndAchievements(summary);
            if (Player.LevelState.TryGetValue(LevelManager.PlayerLevelConfig, out var level))
            {
                summary.Brought.Level = new() { LevelIndex = level.LevelIndex, XpInLevel = level.XpInLevel };
            }

            await KeepMatchEndCommand.Create(summary.Brought).Enqueue();
        })));
        LogGameFinishedStat();
        LogAttribution();
    }

    /// <summary>Passes the match's result to achievements, events and leaderboards. If one of them fails, the others are still called.</summary>
    public async Task HandleMatchEndAchievements(MatchEndSummary summary)
    {
        foreach (var step in MatchSteps.AtResolution)
        {
            try
            {
                await step(GameMatch, summary);
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                _log.Error($"A step failed at the end of match {_matchId}: {e}");
            }
        }
    }
}
