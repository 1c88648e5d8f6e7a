namespace Studio.Game;

/// <summary>A bot finds a score for its turn whoever it plays against: without one the match could not go on.</summary>
public sealed class BotDifficulties : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.BotDifficulty != null))
        {
            var difficulty = template.Components.BotDifficulty;
            foreach (var (name, bands) in new[]
            {
                ("losing_bot_score_tuning", difficulty.LosingBotScoreTuning),
                ("winning_bot_score_tuning", difficulty.WinningBotScoreTuning),
            })
            {
                if (bands.All(band => band.Requirements.Count > 0))
                {
                    yield return Problem(content, template, $"{name} needs an entry without requirements", "components", "bot_difficulty", name);
                }
            }
        }
    }
}
