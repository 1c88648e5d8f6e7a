namespace Studio.Game;

/// <summary>
/// A requirement says what it compares with. Without an amount it would compare with 0, and so a condition would pass when it does
/// not hold.
/// </summary>
public sealed class RequirementAmounts : ContentRule
{
    private static readonly HashSet<string> _withoutAmount =
    [
        nameof(RequirementType.TrueRequirement), nameof(RequirementType.Unachieveable), nameof(RequirementType.ApplicationVersionRequirement),
    ];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        where record.Type == Requirement.Descriptor && !record.Data.ContainsKey("check_amount")
        let type = record.Data.SafeGetString("requirement_type")
        where type.Length > 0 && !_withoutAmount.Contains(type)
        select content.Problem(item.Template.EntityTemplateId, nameof(RequirementAmounts), $"check_amount is missing; a condition that is to hold has 1", record.Path);
}
