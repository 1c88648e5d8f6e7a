using Studio.Game;

namespace Studio.Gallery;

/// <summary>The dialogs in which Skip-Its are sold and used.</summary>
public static class SkipItScenes
{
    public static void Shop() => SampleGame.OverLobby(() => SkipItsShopDialog.Display().WrapErrors());

    public static void ShopOffline()
    {
        ServiceLocator.IapManager = new EditorIAPManager();
        Shop();
    }

    public static void Offer() => SampleGame.OverLobby(() => SkipItsOfferDialog.Display().WrapErrors());

    public static void BeforeAVideo() => SampleGame.OverLobby(() => SkipItsInterruptDialog.Display().WrapErrors());

    /// <summary>The wheel's button costs a Skip-It instead of a video.</summary>
    public static void InPlaceOfAVideo()
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 45 };
        PrizeWheelScenes.Wheel();
    }

    public static void Announcement() => SampleGame.Announce(KnownETs.FeatureSkipIts);
}
