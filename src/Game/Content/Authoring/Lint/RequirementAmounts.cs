namespace Studio.Game;

/// <summary>
/// Checks that requirements specify an amount. Otherwise the value would be compared with 0, and the requirement could be met by mistake.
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
        select content.Problem(item.Template.EntityTemplateId, nameof(RequirementAmounts), $"check_amount is missing. Use 1 for a condition that must be true", record.Path);
}
