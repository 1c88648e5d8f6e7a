namespace Studio.Game;

/// <summary>Each level after the first brings something: one without a prize would never be shown, and keep all others from it.</summary>
public sealed class LevelPrizes : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let levels = template.Components.LevelConfig?.Levels
        where levels is not null
        from position in Enumerable.Range(0, levels.Count).Skip(1)
        where levels[position].Rewards.Count == 0
        select Problem(content, template, $"Level {position + 1} has no reward", "components", "level_config", "levels", position);
}
