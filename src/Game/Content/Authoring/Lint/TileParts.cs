namespace Studio.Game;

/// <summary>Parts of a tile that a reward names are given, but no chest can show them: the collection chooses whose parts they are.</summary>
public sealed class TileParts : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        where record.Type == Grant.Descriptor && record.Data.SafeGetString("grant_type") == nameof(GrantType.TilePartGrant) && record.Data.ContainsKey("grant_subject_id")
        select content.Problem(item.Template.EntityTemplateId, nameof(TileParts), "A reward can't choose whose parts it gives", record.Path);
}
