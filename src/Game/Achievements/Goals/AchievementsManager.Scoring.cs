namespace Studio.Game;

// What a deed is worth.
public sealed partial class AchievementsManager
{
    /// <summary>
    /// Counts something that the player did, by its circumstances. What a command writes down is counted by that command, through
    /// <see cref="Player.CountDeed"/>.
    /// </summary>
    /// <returns>What came nearer to its goal by it.</returns>
    public async Task<List<AchievementScoreResult>> TryScore(
        AchievementScoreActionType scoreActionType, List<AchievementScoreValue>? scoreRequirementValues, int scoreInc)
    {
        if (!IsEnabled)
        {
            return [];
        }

        var (results, missed) = Score(scoreActionType, scoreRequirementValues, scoreInc);
        await EnqueueAll([.. CreateCommands(results, missed)]);
        return results;
    }

    /// <summary>Counts a deed in the moment in which a command writes it down.</summary>
    internal void Count(Player player, AchievementScoreActionType action, List<AchievementScoreValue>? values, int increment)
    {
        if (!IsEnabled)
        {
            return;
        }

        var (results, missed) = Score(action, values, increment);
        results.ForEach(result => player.ScoreAchievement(result.achievementEt.EntityTemplateId, result.scoreInc));
        missed.ForEach(player.ResetAchievementScore);
    }

    /// <summary>Tells whether the circumstances are those that an achievement asks for.</summary>
    /// <param name="needAllPass">Each of the requirements has to be met, not only one.</param>
    /// <param name="overrideScoreInc">What counts in place of the usual amount, where that is more.</param>
    public static bool CheckScoreRequirements(
        EntityTemplate achievementEt,
        IList<AchievementScoreRequirement> requirements,
        List<AchievementScoreValue>? values,
        bool needAllPass,
        ref int overrideScoreInc,
        List<(AchievementScoreRequirement Requirement, AchievementScoreValue Value)> passing)
    {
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
                    passing.Add((requirement, value));
                    count++;
                    largest = Math.Max(largest, worth);
                }
            }

            if (count > 0)
            {
                overrideScoreInc = Math.Max(overrideScoreInc, requirement.UseValueAsScore ? largest : requirement.UsePassCountAsScore ? count : 0);
                if (!needAllPass)
                {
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

        return allPass;
    }

    private static IEnumerable<PlayerCommand> CreateCommands(List<AchievementScoreResult> results, List<int> missed) =>
        results.Select(result => ScoreAchievementCommand.Create(result.achievementEt.EntityTemplateId, result.scoreInc))
            .Concat(missed.Select(ResetAchievementScoreCommand.Create));

    private static bool Passes(EntityTemplate achievementEt, AchievementScoreRequirement requirement, AchievementScoreValue given, out int worth)
    {
        worth = 0;
        switch (requirement.ReqCase)
        {
            case AchievementScoreRequirement.ReqOneofCase.StringReq:
                return given.value is string text && text.Trim() == requirement.StringReq.Value.Trim();
            case AchievementScoreRequirement.ReqOneofCase.IntReq when given.value is int number:
                worth = number;
                return Compare(number, requirement.IntReq.Value, requirement.IntReq.CheckType);
            case AchievementScoreRequirement.ReqOneofCase.CustomReq:
                worth = CheckCustom(achievementEt, requirement.CustomReq.Value, given);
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

    /// <summary>What is missing up to a level that the player has reached elsewhere; 0 when nothing is.</summary>
    private static int CheckCustom(EntityTemplate achievementEt, string rule, AchievementScoreValue given)
    {
        var progress = Of(achievementEt);
        switch (rule, given.value)
        {
            case ("ScoreAsValue", int reached):
                return Math.Max(reached - progress.Score, 0);
            case ("LeagueDivision", string division):
                var leagues = ServiceLocator.Social.Leagues;
                int tier = progress.TierCount - 1;
                while (tier >= 0 && leagues.GetLeagueTierIndex(division) < leagues.GetLeagueTierIndex(progress.GetGoal(tier).ScoreStr))
                {
                    tier--;
                }

                return Math.Max(tier + 1 - progress.Score, 0);
            case ("ScoreAsValue", _) or ("LeagueDivision", not string):
                _log.Error($"{rule} got an unexpected value");
                return 0;
            default:
                return 0;
        }
    }

    /// <summary>Finds all that a deed counts for, and those that begin anew since it was not what they ask for.</summary>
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

        foreach (var template in AchievementGroups.SelectMany(group => group.ActiveAchievementEts).Concat(GetActiveSeason()))
        {
            if (template.Components.Achievement.ScoreAction?.Type == action)
            {
                ScoreOne(template);
            }
        }

        return (results, missed);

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
