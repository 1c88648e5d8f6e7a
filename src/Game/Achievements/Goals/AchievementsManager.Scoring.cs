/*
 * Turns one action of the player into progress on the achievements that ask for it. TryScore and
 * Count both let Score work out the changes without applying them; TryScore then enqueues them as
 * commands, while Count applies them directly to the player it is given. Score runs each candidate
 * through CheckScoreRequirements, which compares the action's details with the requirements
 * through Passes, Compare and CheckCustom. A requirement can also supply its own amount of
 * progress, which then replaces the caller's increment.
 */
namespace Studio.Game;

// Calculates the progress that an action makes with each achievement.
public sealed partial class AchievementsManager
{
    /// <summary>
    /// Counts an action of the player for all matching achievements. Actions that are stored by a command must be counted by that command instead,
    /// with <see cref="Player.CountDeed"/>.
    /// </summary>
    /// <returns>The achievements that have made progress.</returns>
    public async Task<List<AchievementScoreResult>> TryScore(
        AchievementScoreActionType scoreActionType, List<AchievementScoreValue>? scoreRequirementValues, int scoreInc)
    {
        if (!IsEnabled)
        {
            return [];
        }

        // The results are worked out before any command runs, so their scoreBefore is the score
        // from before this action.
        var (results, missed) = Score(scoreActionType, scoreRequirementValues, scoreInc);
        await EnqueueAll([.. CreateCommands(results, missed)]);
        return results;
    }

    /// <summary>Counts an action as part of the command that stores it.</summary>
    internal void Count(Player player, AchievementScoreActionType action, List<AchievementScoreValue>? values, int increment)
    {
        if (!IsEnabled)
        {
            return;
        }

        var (results, missed) = Score(action, values, increment);
        // Changes the player directly instead of enqueuing commands, because this already runs as
        // part of one.
        results.ForEach(result => player.ScoreAchievement(result.achievementEt.EntityTemplateId, result.scoreInc));
        missed.ForEach(player.ResetAchievementScore);
    }

    /// <summary>Returns true if the details of an action meet an achievement's requirements.</summary>
    /// <param name="needAllPass">True if all requirements must be met; false if one is enough.</param>
    /// <param name="overrideScoreInc">Raised if a requirement defines its own amount of progress.</param>
    public static bool CheckScoreRequirements(
        EntityTemplate achievementEt,
        IList<AchievementScoreRequirement> requirements,
        List<AchievementScoreValue>? values,
        bool needAllPass,
        ref int overrideScoreInc,
        List<(AchievementScoreRequirement Requirement, AchievementScoreValue Value)> passing)
    {
        // An empty list sets no condition, so it passes even without values. This must come before
        // the null check, or actions without details could never score.
        if (requirements.Count == 0)
        {
            return true;
        }

        if (values is null)
        {
            return false;
        }

        bool allPass = true;
        foreach (var requirement in requirements)
        {
            // A requirement whose own conditions aren't met now is skipped: it neither passes nor
            // fails the check.
            if (requirement.ActiveRequirements.Count > 0 && !ServiceLocator.Requirements.CheckRequirements(requirement.ActiveRequirements, Player, GameTime.Now))
            {
                continue;
            }

            int count = 0;
            int largest = 0;
            foreach (var value in values)
            {
                if (value.type == requirement.Type && Passes(achievementEt, requirement, value, out int worth))
                {
                    // Pairs stay in the list even if a later requirement fails, so callers should
                    // use it only after a result of true.
                    passing.Add((requirement, value));
                    count++;
                    largest = Math.Max(largest, worth);
                }
            }

            if (count > 0)
            {
                // If values 3 and 5 both pass, UseValueAsScore gives 5 and UsePassCountAsScore
                // gives 2. With neither, 0 leaves the amount as it was. The maximum is kept across
                // requirements and across both calls that ScoreOne makes.
                overrideScoreInc = Math.Max(overrideScoreInc, requirement.UseValueAsScore ? largest : requirement.UsePassCountAsScore ? count : 0);
                if (!needAllPass)
                {
                    // Stops at the first requirement that is met, so later ones add neither pairs
                    // nor progress.
                    return true;
                }
            }
            else if (needAllPass)
            {
                return false;
            }
            else
            {
                allPass = false;
            }
        }

        // When one is enough, this is still true if all requirements were skipped, and false once
        // an active one has failed.
        return allPass;
    }

    private static IEnumerable<PlayerCommand> CreateCommands(List<AchievementScoreResult> results, List<int> missed) =>
        results.Select(result => ScoreAchievementCommand.Create(result.achievementEt.EntityTemplateId, result.scoreInc))
            .Concat(missed.Select(ResetAchievementScoreCommand.Create));

    /// <summary>
    /// The worth only counts if the result is true. Text requirements leave it at 0, so they can't
    /// define an amount through UseValueAsScore.
    /// </summary>
    private static bool Passes(EntityTemplate achievementEt, AchievementScoreRequirement requirement, AchievementScoreValue given, out int worth)
    {
        worth = 0;
        switch (requirement.ReqCase)
        {
            case AchievementScoreRequirement.ReqOneofCase.StringReq:
                return given.value is string text && text.Trim() == requirement.StringReq.Value.Trim();
            // The guard sends a value that isn't an integer to the default case, where it fails
            // without an exception.
            case AchievementScoreRequirement.ReqOneofCase.IntReq when given.value is int number:
                worth = number;
                return Compare(number, requirement.IntReq.Value, requirement.IntReq.CheckType);
            case AchievementScoreRequirement.ReqOneofCase.CustomReq:
                worth = CheckCustom(achievementEt, requirement.CustomReq.Value, given);
                // A custom rule passes only if progress is missing, so a level that has already
                // been counted doesn't score again.
                return worth > 0;
            default:
                return false;
        }
    }

    private static bool Compare(int given, int expected, RequirementCheckType check) => check switch
    {
        RequirementCheckType.EqualTo => given == expected,
        RequirementCheckType.LessThan => given < expected,
        RequirementCheckType.LessThanOrEqualTo => given <= expected,
        RequirementCheckType.GreaterThan => given > expected,
        RequirementCheckType.GreaterThanOrEqualTo => given >= expected,
        RequirementCheckType.NotEqualTo => given != expected,
        _ => false,
    };

    /// <summary>
    /// Returns how much progress is missing compared with a level that the player has reached elsewhere, such as a league. Returns 0 if nothing is
    /// missing.
    /// </summary>
    private static int CheckCustom(EntityTemplate achievementEt, string rule, AchievementScoreValue given)
    {
        var progress = Of(achievementEt);
        switch (rule, given.value)
        {
            case ("ScoreAsValue", int reached):
                // The given value is a total, not an increment: with 7 reached and a score of 4,
                // the result is 3.
                return Math.Max(reached - progress.Score, 0);
            case ("LeagueDivision", string division):
                var leagues = ServiceLocator.Social.Leagues;
                int tier = progress.TierCount - 1;
                // Walks down from the last tier to the highest one whose league isn't above the
                // player's. The score counts tiers here: if that tier has index 1 and the score is
                // 0, the result is 2. If no tier is reached, the index ends at -1 and the result
                // is 0.
                while (tier >= 0 && leagues.GetLeagueTierIndex(division) < leagues.GetLeagueTierIndex(progress.GetGoal(tier).ScoreStr))
                {
                    tier--;
                }

                return Math.Max(tier + 1 - progress.Score, 0);
            // Only known rules with a value of the wrong type are logged; unknown rules give 0
            // silently.
            case ("ScoreAsValue", _) or ("LeagueDivision", not string):
                _log.Error($"{rule} got an unexpected value");
                return 0;
            default:
                return 0;
        }
    }

    /// <summary>
    /// Finds all achievements that make progress through an action, and those that are reset because the action didn't meet their requirements.
    /// </summary>
    private (List<AchievementScoreResult> Results, List<int> Missed) Score(
        AchievementScoreActionType action, List<AchievementScoreValue>? values, int scoreInc)
    {
        List<AchievementScoreResult> results = [];
        List<int> missed = [];
        if (_byAction.TryGetValue(action, out var lasting))
        {
            foreach (var template in lasting)
            {
                if (IsAchievementActive(template))
                {
                    ScoreOne(template);
                }
            }
        }

        // Current group and seasonal achievements come from their own lists rather than the lookup
        // by action, so their action type is compared here.
        foreach (var template in AchievementGroups.SelectMany(group => group.ActiveAchievementEts).Concat(GetActiveSeason()))
        {
            if (template.Components.Achievement.ScoreAction?.Type == action)
            {
                ScoreOne(template);
            }
        }

        return (results, missed);

        // Adds the achievement to one of the two lists at most, so a single call never both scores
        // and resets it.
        void ScoreOne(EntityTemplate template)
        {
            var progress = Of(template);
            if (progress.IsComplete)
            {
                return;
            }

            int worth = 0;
            var rules = progress.Component.ScoreAction;
            List<(AchievementScoreRequirement Requirement, AchievementScoreValue Value)> passing = [];
            if (CheckScoreRequirements(template, rules.AllRequirements, values, needAllPass: true, ref worth, passing)
                && CheckScoreRequirements(template, rules.AnyRequirements, values, needAllPass: false, ref worth, passing))
            {
                // The requirements' own amount wins over the caller's, and the sum is capped at
                // the maximum score. With a score of 8, a maximum of 10 and an increment of 5,
                // only 2 are added; at the maximum, nothing is recorded.
                int increment = Math.Min(worth > 0 ? worth : scoreInc, progress.MaxScore - progress.Score);
                if (increment <= 0)
                {
                    return;
                }

                results.Add(new(template, progress.Score, increment, [.. passing.Select(pair => pair.Requirement)], [.. passing.Select(pair => pair.Value)]));
            }
            else if (progress.Component.DidntScore is not null && progress.Score > 0 && progress.Score < progress.MaxScore)
            {
                missed.Add(template.EntityTemplateId);
            }
        }
    }
}
