namespace Studio.Game;

/// <summary>
/// Only a few numbers may lie below 0: any other price, amount, time or chance there would give where it should take. And what means nothing
/// to its reader as 0 isn't written as 0.
/// </summary>
public sealed class Amounts : ContentRule
{
    /// <summary>Places on the screen, what bots add to the score they play for, a bar that has no fixed length, and room that a set of dice leaves free.</summary>
    private static readonly HashSet<string> _mayBeNegative =
        ["x", "y", "score_offset_start", "score_offset_end", "total_turns_in_bar", "accumulated_reward_usd_pennies_for_calculation", "tile_style_etids"];

    private static readonly Dictionary<string, string> _zeros = new()
    {
        ["weight"] = "A weight of 0 counts as 1: leave the outcome out",
        ["chance"] = "A prize with the chance 0 gets what the others leave: leave it out",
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
