/*
 * Searches the records written in each template for card pack grants and reports those with a
 * grant_amount above 1 at the record's path, so 2 is reported while 1 passes.
 */
namespace Studio.Game;

/// <summary>A reward opens one pack, whatever amount it names.</summary>
public sealed class CardPacks : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        where record.Type == Grant.Descriptor && record.Data.SafeGetString("grant_type") == nameof(GrantType.AlbumCardPackGrant) && record.Data.SafeGetInt("grant_amount") > 1
        select content.Problem(item.Template.EntityTemplateId, nameof(CardPacks), "A reward opens one pack: more packs need a reward each", record.Path);
}
