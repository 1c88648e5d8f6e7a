namespace Studio.Game;

/// <summary>
/// A daily goal that the player must reach alone within a number of turns. Failed attempts cost nothing, and the prize can be won once a day. Days
/// start at 9:00 UTC. A match that is in progress keeps its goal and prize, even if it ends on another day.
/// </summary>
public static class SoloChallengeManager
{
    /// <summary>The id of the player's only match of this kind, and its mode.</summary>
    public const string MatchId = "solo_challenge";

    private static readonly DateTime _firstDay = new(2026, 1, 1, 9, 0, 0, DateTimeKind.Utc);

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureEvents) && Feature.IsUnlocked(KnownETs.FeatureSoloChallenge);

    /// <summary>Null when the content has no solo challenge.</summary>
    public static SoloChallengeTuningComponent? Tuning => ET.Get(KnownETs.SoloChallengeTuning)?.Components?.SoloChallengeTuning;

    /// <summary>The number of the current day.</summary>
    public static int Today => FindDay(GameTime.Now);

    /// <summary>True if a match has been started and not finished.</summary>
    public static bool HasMatch => GameState.Player is { SoloChallengeState: { } state } player && state.HasMatch(player);

    /// <summary>True if the player has won today's prize.</summary>
    public static bool IsCompletedToday => GameState.Player.SoloChallengeState is { Status: SoloChallengeStatus.SoloChallengeWon } state && !state.IsOver(Today);

    /// <summary>True if a new day has started, and its goal hasn't been selected yet.</summary>
    public static bool IsDayResetNeeded => !HasMatch && (GameState.Player.SoloChallengeState?.IsOver(Today) ?? true);

    /// <summary>The goal of the match in progress, or else of the day. Null when the content has none.</summary>
    public static SoloChallengeObjective? Objective =>
        IsDayResetNeeded ? SoloChallengeRules.GetObjective(SoloChallengeState.Choose(GameState.Player, Today)) : MatchObjective;

    /// <summary>The goal of the last match, even if its day is over.</summary>
    public static SoloChallengeObjective? MatchObjective => SoloChallengeRules.GetObjective(GameState.Player.SoloChallengeState?.CurrentObjectiveId ?? 0);

    /// <summary>The time at which the next goal is available.</summary>
    public static DateTime NextGoalAt => _firstDay.AddDays(1 + Math.Max(Today, IsCompletedToday ? GameState.Player.SoloChallengeState.DailyCycleDayIndex : Today));

    /// <summary>Returns a description of a goal.</summary>
    public static string Describe(SoloChallengeObjective? objective) => Describe(objective, "solo_challenge_objective_");

    /// <summary>Returns a short description of a goal.</summary>
    public static string DescribeShortly(SoloChallengeObjective? objective) => Describe(objective, "solo_challenge_short_");

    /// <summary>Returns a description of a goal, and of what ends an attempt.</summary>
    public static string Explain(SoloChallengeObjective? objective) => Describe(objective, "solo_challenge_help_");

    /// <summary>Returns a description of what is still missing to reach the goal in a match.</summary>
    public static string DescribeTask(SoloChallengeObjective? objective, MatchGameState match) =>
        Describe(objective, "solo_challenge_task_", objective?.Type == SoloChallengeObjectiveType.ScoreSingleTurn ? 0 : match.MyPlayer!.Score);

    /// <summary>Returns the reward for reaching the goal.</summary>
    public static List<Grant> GetRewardGrants() => Tuning is not { } tuning ? [] :
    [
        new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = tuning.RewardGems },
        new() { GrantType = GrantType.LeagueScoreGrant, GrantAmount = tuning.RewardLeagueCups },
    ];

    /// <summary>Opens the match in progress, or a new one.</summary>
    public static Task<bool> BeginMatch() => ServiceLocator.Zomper.BeginPlayPreparedMatch(MatchId, Prepare, MatchId, "play_match_error");

    /// <summary>Creates the match if necessary. A finished match that hasn't been counted yet is opened again, to show its result.</summary>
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

    /// <summary>Returns the number of the day at a given time.</summary>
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
