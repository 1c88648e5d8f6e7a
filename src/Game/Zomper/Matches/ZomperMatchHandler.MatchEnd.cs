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

        var result = await ResolvedMatchCommand.Create(_matchId, summary.playerPerformance, summary.opponentPerformance).Enqueue();
        summary.grants = result.GenericGrantsCommandResult?.Grants;
        return summary;
    }
}
