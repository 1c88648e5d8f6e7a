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
        static (_, _) => InterstitialPlanner.TryDisplay(InterstitialPlanner.GetMatchPrompt("match_round_over")),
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
    /// The panel of the end, one thing after the other. Each is asked, when its turn comes, whether it has something to show.
    /// </summary>
    public static readonly MatchEndStep[] AtEnd =
    [
        new(static _ => true, static end => end.Appear()),
        new(static end => end.HasStreakLadder, static end => end.ShowStreakLadder()),
        new(static end => end.HasBoardScore, static end => end.ShowBoardScore()),
        new(static end => end.Summary.HasGrants, static end => end.HandRewardsOver()),
        new(static end => end.Summary.PiggyBankGems > 0, static end => end.FillPiggyBank()),
        new(static end => end.HasRace, static end => end.ShowRace()),
        new(static end => end.HasCardPacks, static end => end.OpenCardPacks()),
        new(static _ => LevelUpDialog.HasUnseenLevelUp(out int _), static end => end.ShowLevelUp()),
        new(static end => end.HasSeason, static end => end.ShowSeason()),
        new(static end => end.HasLeaguePoints, static end => end.ShowLeagueClimb()),
        new(static end => end.HasGoals, static end => end.ShowGoals()),
        new(static end => end.HasPrizeWheel, static _ => MatchEndSequence.ShowPrizeWheel()),
        new(static _ => true, static end => end.ShowWaysOn()),
    ];
}
