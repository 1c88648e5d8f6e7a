/*
 * Tests three lists of each bot difficulty and pairs the field name with a text, or with null if
 * nothing is wrong, so up to three problems can result. The field name serves both as the start of
 * the message and as the end of the path.
 */
namespace Studio.Game;

/// <summary>Checks that bots always have a score for their turn, against any player. Otherwise the match couldn't continue.</summary>
public sealed class BotDifficulties : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let difficulty = template.Components.BotDifficulty
        where difficulty != null
        from mistake in new (string Field, string? Text)[]
        {
            ("tuning", difficulty.Tuning.Count == 0 ? "needs an entry" : null),
            ("losing_bot_score_tuning", FindMistake(difficulty.LosingBotScoreTuning)),
            ("winning_bot_score_tuning", FindMistake(difficulty.WinningBotScoreTuning)),
        }
        where mistake.Text != null
        select Problem(content, template, $"{mistake.Field} {mistake.Text}", "components", "bot_difficulty", mistake.Field);

    /// <summary>
    /// All is true for an empty list, so an empty list also asks for an entry without requirements.
    /// The counts are only tested once such an entry exists, and they apply to the bands with
    /// requirements too.
    /// </summary>
    private static string? FindMistake(IList<BotDifficultyScoreTuning> bands) =>
        bands.All(band => band.Requirements.Count > 0) ? "needs an entry without requirements"
        : bands.Any(band => band.ScoreOffsetStart.Count < 2 || band.ScoreOffsetEnd.Count < 2 || band.MinTurnScore.Count < 2)
            ? "needs at least two values in each score_offset_start, score_offset_end and min_turn_score"
        : null;
}
