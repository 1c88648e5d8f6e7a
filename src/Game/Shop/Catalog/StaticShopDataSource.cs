/*
 * Looks up the template of EntityTemplateId for the player and hands out the items of its
 * catalogue; a missing template or one without a catalogue is logged and gives an empty list.
 */
namespace Studio.Game;

/// <summary>Provides the items of a catalogue, as defined in the content.</summary>
public sealed partial class StaticShopDataSource : IShopDataSource
{
    private static readonly Logger _log = Logger.For<StaticShopDataSource>();

    public List<ShopItem> FetchContents(Player player, ShopShelf shelf)
    {
        if (player.GetEntityTemplateById(EntityTemplateId) is not { } template)
        {
            _log.Error($"Couldnt find shop file for data source {EntityTemplateId}");
            return [];
        }

        if (template.Components?.ShopCatalog is not { } catalog)
        {
            _log.Error($"Shop data source wasn't a catalog {EntityTemplateId}");
            return [];
        }

        // The list is new, so changing it leaves the catalogue alone, but its items are the
        // template's own.
        return [.. catalog.Contents];
    }
}
