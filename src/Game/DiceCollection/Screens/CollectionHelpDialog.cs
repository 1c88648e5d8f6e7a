namespace Studio.Game;

/// <summary>Explains what raises the collection level.</summary>
public sealed class CollectionHelpDialog : BaseDialog<CollectionHelpDialogParameters>
{
    private const string SeenFlag = "collection_help_seen";
    private const int FirstUpgrade = 2;

    /// <summary>The names of a tile's upgrades after its first level.</summary>
    public List<TextLabel> LevelNames = [];

    /// <summary>The gain for a new tile, then for each of its upgrades.</summary>
    public List<TextLabel> BuyUpgradeAmounts = [];

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new CollectionHelpDialogParameters().Open();

    protected override void Show()
    {
        SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { CollectionHelpShown = new() });
        for (int i = 0; i < LevelNames.Count; i++)
        {
            LevelNames[i].Text = Loc.alize("collectionhelpdialog_upgradeto", "name", Loc.alize($"tile_level_{FirstUpgrade + i}"));
        }

        var increases = ServiceLocator.CollectionLevelManager.CollectionLevelTuning.CollectionLevelIncreases;
        for (int i = 0; i < Math.Min(BuyUpgradeAmounts.Count, increases.Count); i++)
        {
            BuyUpgradeAmounts[i].Text = "+" + StringUtils.FormatNumber(increases[i]);
        }
    }
}
