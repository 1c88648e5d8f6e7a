using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>No price, amount, time or chance lies below 0, and what shall never come out of a loot table isn't in it: a weight of 0 counts as 1.</summary>
public sealed partial class Amounts : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        from entry in record.Data
        let mistake = IsNegative(entry.Value) && Amount().IsMatch(entry.Key) ? $"{entry.Key} can't be below 0"
            : record.Type == LootTableOutcome.Descriptor && entry is { Key: "weight", Value: 0L } ? "A weight of 0 counts as 1: leave the outcome out"
            : null
        where mistake is not null
        select content.Problem(item.Template.EntityTemplateId, nameof(Amounts), mistake, record.Path.Append(entry.Key));

    private static bool IsNegative(object? value) => value is < 0L or < 0.0 || (value is List<object?> list && list.Exists(IsNegative));

    [GeneratedRegex("(amount|price|costs?|pennies|cents|gems|coins|rewards?|chance|weight|seconds|duration)$", RegexOptions.IgnoreCase)]
    private static partial Regex Amount();
}
