namespace Studio.Game;

/// <summary>Announces the second set of dice, whose parts are in chests from now on, and opens it.</summary>
public sealed class NewTilesDialog : BaseDialog
{
    private const string SeenFlag = "has_seen_new_tiles";

    public TextLabel TileSetName = null!;
    public List<GameDice> Tiles = [];

    public static bool ShouldDisplay() => Feature.IsUnlocked(KnownETs.FeatureNewTilesDialog) && GameState.Player.GetFlag(SeenFlag, 0) == 0;

    public static void Display() => ServiceLocator.UI.ShowDialog(new DialogParams(nameof(NewTilesDialog)));

    /// <summary>Notes that the player knows the new set, so that it isn't announced.</summary>
    public static void SetSeen()
    {
        if (GameState.Player.GetFlag(SeenFlag, 0) == 0)
        {
            SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
        }
    }

    protected override void Show()
    {
        SetSeen();
        ServiceLocator.Sound.PlayClip("TileBuyUpgrade");
        if (ServiceLocator.CollectionLevelManager.FindNewestSet(GameState.Player, GameTime.Now) is { } set)
        {
            TileSetName.Text = Loc.alize(set.Name);
            Tiles.ShowEach(set.TileStyleEtids.Index(), (tile, style) => tile.ShowTile(style.Index + 1, style.Item, 1));
        }
    }

    private void OnShowClicked() => LobbyScreenView.GoTo("cosmetics");
}
