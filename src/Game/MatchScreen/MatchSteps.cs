namespace Studio.Game;

/// <summary>
/// The points in a match where features can add something. Each feature has a line in the list for the moment when it shows or counts something.
/// Steps that have nothing to show complete immediately.
/// </summary>
internal static class MatchSteps
{
    /// <summary>Called between the intro of a classic match and its first turn.</summary>
    public static readonly Func<MatchVisit, Task>[] BeforeFirstTurn =
    [
        static _ => IapOfferDialog.CountMatchStart(),
        static async visit => _ = await HardBotOfferDialog.TryDisplayAtMatchStart(visit.Match) || await FreecashSignUpDialog.TryDisplayAtMatchStart(),
    ];

    /// <summary>Called after a turn, before the opponent's answer is shown. The number is the turn's score.</summary>
    public static readonly Func<MatchVisit, int, Task>[] AfterTurn =
    [
        static (visit, score) => visit.Table.HandleTurnProgressChest(visit, score),
        static (_, _) => ServiceLocator.RewardedPlay.FlushRewardedProgressiveQueuedEvents(),
    ];

    /// <summary>Called between two rounds, after the opponent's answer was shown.</summary>
    public static readonly Func<MatchVisit, Task>[] BeforeNextTurn =
    [
        static _ => InterstitialPlanner.TryDisplay(InterstitialPlanner.GetMatchPrompt(InterstitialPlanner.BetweenTurns)),
    ];

    /// <summary>
    /// Called when a match of any kind is counted. All changes are saved together with the match's rewards, so that nothing is lost if the game is
    /// killed. Steps must only enqueue commands, not wait for a service.
    /// </summary>
    public static readonly Func<Match, MatchEndSummary, Task>[] AtResolution =
    [
        static (match, summary) => MatchKind.Of(match).HandleMatchEnd(match, summary),
        .. GameFeatures.MatchCounts.Select(feature => (Func<Match, MatchEndSummary, Task>)feature.AtResolution),
    ];

    /// <summary>
    /// The parts of the end panel between the result and the buttons, in their order. Each part is asked whether it has something to show when it is
    /// its turn.
    /// </summary>
    public static MatchEndPart[] AtEnd(MatchEndSequence end) =>
    [
        new WinStreakEndPart { End = end },
        new EventGainsEndPart { End = end },
        new RewardsEndPart { End = end },
        new PiggyBankEndPart { End = end },
        new RaceModeEndPart { End = end },
        new LevelUpEndPart { End = end },
        new LeagueEndPart { End = end },
        new CardPacksEndPart { End = end },
        new ZomperSeasonsEndPart { End = end },
        new GoalsEndPart { End = end },
        new PrizeWheelEndPart { End = end },
    ];
}
