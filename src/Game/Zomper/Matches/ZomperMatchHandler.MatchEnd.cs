namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>Books the finished match, unless that was done before, and tells how it ended.</summary>
    public async Task<MatchEndSummary> ProcessMatchEnd()
    {
        var summary = new MatchEndSummary(GameMatch) { timerDisabled = IsTimerDisabled };
        if (IsResolved)
        {
            summary.isViewingResolvedMatch = true;
            return summary;
        }

        await PointsReceipts.During(GameState, () => ServiceLocator.SimulationManager.SaveTogether(async () =>
        {
            var result = await ResolvedMatchCommand.Create(_matchId, summary.playerPerformance, summary.opponentPerformance).Enqueue();
            summary.grants = result.GenericGrantsCommandResult?.Grants;
            await HandleMatchEndAchievements(summary);
        }));
        LogGameFinishedStat();
        LogAttribution();
        return summary;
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
            catch (Exception e)
            {
                _log.Error($"The end of the match {_matchId} is not counted everywhere: {e}");
            }
        }
    }
}
