namespace Studio.Game;

/// <summary>Celebrates a set of dice tiles that a collection level has unlocked.</summary>
public sealed class UnlockTileSetDialog : BaseDialog<UnlockTileSetDialogParameters>
{
    private const double SecondsBeforeTap = 1.2;

    /// <summary>The tiles that are available from now on.</summary>
    public List<GameDice> Tiles = [];
    public TextLabel TileSetName = null!;
    public Studio.Engine.SceneObject TapToContinue = null!;

    private bool _isDone;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(EntityTemplate tileSet) => new UnlockTileSetDialogParameters { TileSetEt = tileSet }.Open();

    /// <summary>Ignores the back key until the dialog has been visible for a moment.</summary>
    public override void OnEscapePressed()
    {
        if (_isDone)
        {
            Close();
        }
    }

    protected override void Show()
    {
        NewTilesDialog.SetSeen();
        var set = Parameters.TileSetEt.Components.TileSet;
        TileSetName.Text = Loc.alize(set.Name);
        Tiles.ShowEach(set.TileStyleEtids.Index(), (tile, style) => tile.ShowTile(style.Index + 1, style.Item, 1));

        TapToContinue.SetActive(false);
        ServiceLocator.Sound.PlayClip("TileBuyUpgrade");
        AllowClosing().WrapErrors();
    }

    private async Task AllowClosing()
    {
        await Wait(SecondsBeforeTap);
        _isDone = true;
        TapToContinue.SetActive(true);
    }
}
