namespace Studio.Game;

/// <summary>
/// Checks that numbers are only negative where this is supported, because a negative price, amount, duration or chance would have the opposite
/// effect. Also rejects an explicit 0 where the game would treat it as a missing value.
/// </summary>
public sealed class Amounts : ContentRule
{
    /// <summary>
    /// Fields that may be negative: screen positions, score offsets of bots, markers for bars without a fixed length, and empty slots in a tile set.
    /// </summary>
    private static readonly HashSet<string> _mayBeNegative =
        ["x", "y", "score_offset_start", "score_offset_end", "total_turns_in_bar", "accumulated_reward_usd_pennies_for_calculation", "tile_style_etids"];

    private static readonly Dictionary<string, string> _zeros = new()
    {
        ["weight"] = "A weight of 0 counts as 1. To disable the outcome, remove it",
        ["chance"] = "A chance of 0 stands for the remaining probability. Omit the field if you want that, or remove the prize",
        ["msrp_pennies"] = "msrp_pennies can't be 0",
        ["score_win_goal"] = "score_win_goal can't be 0",
        ["turn_limit"] = "turn_limit can't be 0",
    };

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        from entry in record.Data
        let mistake = IsNegative(entry.Value) && !_mayBeNegative.Contains(entry.Key) ? $"{entry.Key} can't be below 0"
            : entry.Value is 0L or 0.0 ? _zeros.GetValueOrDefault(entry.Key)
            : null
        where mistake is not null
        select content.Problem(item.Template.EntityTemplateId, nameof(Amounts), mistake, record.Path.Append(entry.Key));

    private static bool IsNegative(object? value) => value switch
    {
        < 0L or < 0.0 => true,
        List<object?> list => list.Exists(IsNegative),
        _ => false,
    };
}
