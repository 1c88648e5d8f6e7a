namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>Tells how the finished match ended. It is counted, unless that was done before; what it has brought is told once.</summary>
    /// <param name="isSeen">False for who notes that himself, once the player has taken what there is: after a kill it is told again.</param>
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

    /// <summary>Counts the finished match in the player's record, and keeps what it has brought until the player sees its end.</summary>
    internal async Task CountEnd()
    {
        if (IsResolved)
        {
            return;
        }

        // The game may have ended, or the line may have failed, before the answer to the last turn came.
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

    /// <summary>Tells the achievements, events and leaderboards how the match ended. None of them can keep the others from hearing it.</summary>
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
