/*
 * Compares tiles and sets from both directions. CheckPlaces goes through the slots of sets that
 * aren't premium, and CheckTiles goes from a tile to the set it names and looks for the tile
 * there. The problems with slots come first.
 */
namespace Studio.Game;

/// <summary>Checks that each tile is listed in its set, because nobody could get it otherwise. Only premium sets may have empty slots.</summary>
public sealed class TileSets : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) => CheckPlaces(content).Concat(CheckTiles(content));

    /// <summary>
    /// A tile without a set is skipped, and so is one whose set id leads to no template with a tile
    /// set: this check reports only existing sets that lack the tile.
    /// </summary>
    private IEnumerable<ContentProblem> CheckTiles(AuthoredContent content) =>
        from template in content.Templates
        let set = template.Components.TileStyle?.TileSetEtid ?? 0
        where set > 0 && content.Find(set)?.Components.TileSet is { } list && !list.TileStyleEtids.Contains(template.EntityTemplateId)
        select Problem(content, template, $"{content.Library.IdToName[set]} doesn't list this tile", "components", "tile_style", "tile_set_etid");

    /// <summary>
    /// The slots are visited by position so that the problem's path can point at one: the ids 12,
    /// 0, 15 give a problem at position 1.
    /// </summary>
    private IEnumerable<ContentProblem> CheckPlaces(AuthoredContent content) =>
        from template in content.Templates
        let set = template.Components.TileSet
        where set is { IsPremiumSet: false }
        from position in Enumerable.Range(0, set.TileStyleEtids.Count)
        where set.TileStyleEtids[position] <= 0
        select Problem(content, template, $"{set.TileStyleEtids[position]} is not a tile style. Only premium sets can have empty slots", "components", "tile_set", "tile_style_etids", position);
}
