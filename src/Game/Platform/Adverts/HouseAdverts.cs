namespace Studio.Game;

/// <summary>Shows the game's adverts for its own modes in turn. Skips modes that the player can't open at the moment.</summary>
internal static class HouseAdverts
{
    /// <param name="adverts">Has one state for each mode.</param>
    /// <param name="shown">The number of adverts shown before.</param>
    public static void Show(StateSwitch adverts, int shown)
    {
        var open = adverts.Objects.Select(advert => advert.Name).Where(IsOpen).ToList();
        adverts.State = open.Count > 0 ? open[shown % open.Count] : adverts.Objects[0].Name;
    }

    private static bool IsOpen(string mode) => mode switch
    {
        "words" => Feature.IsUnlocked(KnownETs.FeatureLetrix),
        "cards" => ServiceLocator.AlbumEventManager.IsAlbumEventActive(),
        "temple" => ServiceLocator.Temple.IsActive,
        _ => true,
    };
}
