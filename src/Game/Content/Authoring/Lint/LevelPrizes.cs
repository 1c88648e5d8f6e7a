namespace Studio.Game;

/// <summary>
/// Checks that each level after the first has a reward, and that thresholds don't decrease. A level without a reward would never be shown, and would
/// block all later ones.
/// </summary>
public sealed class LevelPrizes : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let levels = template.Components.LevelConfig?.Levels
        where levels is not null
        from position in Enumerable.Range(0, levels.Count).Skip(1)
        let mistake = levels[position].Rewards.Count == 0 ? "has no reward" : levels[position].Threshold < levels[position - 1].Threshold ? "has a lower threshold than the one before" : null
        where mistake is not null
        select Problem(content, template, $"Level {position + 1} {mistake}", "components", "level_config", "levels", position);
}
