namespace Studio.Game;

/// <summary>
/// Where features join a match: a line adds what one of them shows or counts, at the place where the player is to see it. Whatever has
/// nothing to show ends at once.
/// </summary>
internal static class MatchSteps
{
    /// <summary>What comes between the opening of an ordinary match and its first turn.</summary>
    public static readonly Func<MatchVisit, Task>[] BeforeFirstTurn =
    [
        static _ => IapOfferDialog.CountMatchStart(),
        static async visit => _ = await HardBotOfferDialog.TryDisplayAtMatchStart(visit.Match) || await FreecashSignUpDialog.TryDisplayAtMatchStart(),
    ];

    /// <summary>What comes after a turn, before the opponent's answer is seen. The number is the turn's score.</summary>
    public static readonly Func<MatchVisit, int, Task>[] AfterTurn =
    [
        static (visit, score) => visit.Table.HandleTurnProgressChest(visit, score),
        static (_, _) => ServiceLocator.RewardedPlay.FlushRewardedProgressiveQueuedEvents(),
    ];

    /// <summary>What comes between two rounds, when the opponent's answer has been seen.</summary>
    public static readonly Func<MatchVisit, Task>[] BeforeNextTurn =
    [
        static _ => InterstitialPlanner.TryDisplay(InterstitialPlanner.GetMatchPrompt(InterstitialPlanner.BetweenTurns)),
    ];

    /// <summary>
    /// Counts a match that has just been resolved, whatever its kind. All this is saved together with the match's rewards, so that nothing
    /// is lost when the game is killed: it enqueues commands, and waits for no service.
    /// </summary>
    public static readonly Func<Match, MatchEndSummary, Task>[] AtResolution =
    [
        static (match, summary) => MatchKind.Of(match).HandleMatchEnd(match, summary),
        .. GameFeatures.MatchCounts.Select(feature => (Func<Match, MatchEndSummary, Task>)feature.AtResolution),
    ];

    /// <summary>
    /// What comes on the panel of the end between the result and the ways on, one thing after the other. Each is asked, when its turn comes,
    /// whether it has something to show.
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
