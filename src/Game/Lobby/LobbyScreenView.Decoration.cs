namespace Studio.Game;

// The dot on the tab of worlds.
public sealed partial class LobbyScreenView
{
    /// <summary>The dot tells how much the player can build.</summary>
    private void ShowWorldDot()
    {
        if (DecorationTabButton is { } tab && Feature.IsUnlocked(KnownETs.FeatureDecoration))
        {
            tab.ShowBadge(tab.IsActive ? 0 : DecorationWorlds.News);
        }
    }
}
