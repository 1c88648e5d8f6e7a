namespace Studio.Game;

/// <summary>
/// A goal a day, which the player meets alone within some turns. A try that fails costs nothing; the prize comes once. Days turn at 9:00 UTC.
/// A match that is under way keeps its goal, and wins that goal's prize, on whichever day it ends.
/// </summary>
public static class SoloChallengeManager
{
    /// <summary>The id of the one match that the player can have here, and its mode.</summary>
    public const string MatchId = "solo_challenge";

    private static readonly DateTime _firstDay = new(2026, 1, 1, 9, 0, 0, DateTimeKind.Utc);

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureEvents) && Feature.IsUnlocked(KnownETs.FeatureSoloChallenge);

    /// <summary>Null when the content has no solo challenge.</summary>
    public static SoloChallengeTuningComponent? Tuning => ET.Get(KnownETs.SoloChallengeTuning)?.Components?.SoloChallengeTuning;

    /// <summary>The number of the day that runs.</summary>
    public static int Today => FindDay(GameTime.Now);

    /// <summary>A match is begun, and not ended for good.</summary>
    public static bool HasMatch => GameState.Player is { SoloChallengeState: { } state } player && state.HasMatch(player);

    /// <summary>Today's prize is won.</summary>
    public static bool IsCompletedToday => GameState.Player.SoloChallengeState is { Status: SoloChallengeStatus.SoloChallengeWon } state && !state.IsOver(Today);

    /// <summary>Whether another day has come since the player last looked.</summary>
    public static bool IsDayResetNeeded => !HasMatch && (GameState.Player.SoloChallengeState?.IsOver(Today) ?? true);

    /// <summary>The goal of the match that runs, else of the day. Null when the content has none.</summary>
    public static SoloChallengeObjective? Objective =>
        IsDayResetNeeded ? SoloChallengeRules.GetObjective(SoloChallengeState.Choose(GameState.Player, Today)) : MatchObjective;

    /// <summary>The goal of the last match, also when its day is over.</summary>
    public static SoloChallengeObjective? MatchObjective => SoloChallengeRules.GetObjective(GameState.Player.SoloChallengeState?.CurrentObjectiveId ?? 0);

    /// <summary>When the next goal comes.</summary>
    public static DateTime NextGoalAt => _firstDay.AddDays(1 + Math.Max(Today, IsCompletedToday ? GameState.Player.SoloChallengeState.DailyCycleDayIndex : Today));

    /// <summary>What a goal asks for.</summary>
    public static string Describe(SoloChallengeObjective? objective) => Describe(objective, "solo_challenge_objective_");

    /// <summary>What a goal asks for, in a few words.</summary>
    public static string DescribeShortly(SoloChallengeObjective? objective) => Describe(objective, "solo_challenge_short_");

    /// <summary>What a goal asks for, and what ends the try.</summary>
    public static string Explain(SoloChallengeObjective? objective) => Describe(objective, "solo_challenge_help_");

    /// <summary>What a match still needs to meet a goal.</summary>
    public static string DescribeTask(SoloChallengeObjective? objective, MatchGameState match) =>
        Describe(objective, "solo_challenge_task_", objective?.Type == SoloChallengeObjectiveType.ScoreSingleTurn ? 0 : match.MyPlayer!.Score);

    /// <summary>What a met goal brings.</summary>
    public static List<Grant> GetRewardGrants() => Tuning is not { } tuning ? [] :
    [
        new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = tuning.RewardGems },
        new() { GrantType = GrantType.LeagueScoreGrant, GrantAmount = tuning.RewardLeagueCups },
    ];

    /// <summary>Opens the match that the player has begun, or a new one.</summary>
    public static Task<bool> BeginMatch() => ServiceLocator.Zomper.BeginPlayPreparedMatch(MatchId, Prepare, MatchId, "play_match_error");

    /// <summary>Makes the match ready. One that is over, but not booked, is opened to show how it has ended.</summary>
    private static async Task<bool> Prepare()
    {
        if (HasMatch)
        {
            return true;
        }

        var state = await ServiceLocator.Zomper.CreateMatchGameState(MatchId, "", MatchId, 0);
        if (IsCompletedToday || Objective is null)
        {
            return false;
        }

        var results = await PlayerCommand.EnqueueTogether(
            BeginSoloChallengeCommand.Create(), CreateLocalMatchCommand.Create(MatchId, LocalMatchType.SoloChallenge, state, "", "", 0, -1));
        Stats.Count(StatsAction.solo_challenge_started);
        return Array.TrueForAll(results, result => result.Successful);
    }

    /// <summary>The number of the day that runs at a moment.</summary>
    internal static int FindDay(DateTime now) => (int)(now - _firstDay).TotalDays;

    private static string Describe(SoloChallengeObjective? objective, string key, int reached = 0)
    {
        string? kind = objective?.Type switch
        {
            SoloChallengeObjectiveType.ScoreTotal => "score_total",
            SoloChallengeObjectiveType.ScoreSingleTurn => "score_single",
            SoloChallengeObjectiveType.ScoreNoZomper => "no_zomper",
            SoloChallengeObjectiveType.ScoreExact => "exact",
            _ => null,
        };
        return kind is null ? "" : Loc.alize(key + kind, "score", StringUtils.FormatNumber(Math.Max(0, objective!.TargetScore - reached)), "turns", StringUtils.FormatNumber(objective.TurnLimit));
    }
}
