namespace Studio.Game;

/// <summary>Checks that rewards don't grant parts of a specific tile. Chests couldn't show them, because the collection chooses the tile.</summary>
public sealed class TileParts : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        where record.Type == Grant.Descriptor && record.Data.SafeGetString("grant_type") == nameof(GrantType.TilePartGrant) && record.Data.ContainsKey("grant_subject_id")
        select content.Problem(item.Template.EntityTemplateId, nameof(TileParts), "A reward can't grant parts of a specific tile: remove grant_subject_id", record.Path);
}
