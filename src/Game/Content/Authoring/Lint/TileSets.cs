namespace Studio.Game;

/// <summary>Only a premium set may hold places without a tile style.</summary>
public sealed class TileSets : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let set = template.Components.TileSet
        where set is { IsPremiumSet: false }
        from position in Enumerable.Range(0, set.TileStyleEtids.Count)
        where set.TileStyleEtids[position] <= 0
        select Problem(content, template, $"{set.TileStyleEtids[position]} is no tile style", "components", "tile_set", "tile_style_etids", position);
}
