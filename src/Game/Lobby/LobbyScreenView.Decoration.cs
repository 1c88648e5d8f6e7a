namespace Studio.Game;

// The dot on the tab of worlds.
public sealed partial class LobbyScreenView
{
    /// <summary>The dot tells how much the player can build.</summary>
    private void ShowWorldDot()
    {
        if (DecorationTabButton is { } tab && Feature.IsUnlocked(KnownETs.FeatureDecoration))
        {
            int count = DecorationWorlds.News;
            tab.BadgeContainer.SafeSetActive(count > 0 && !tab.IsActive);
            tab.BadgeText.SafeSetText(StringUtils.FormatNumber(count));
        }
    }
}
