namespace Studio.Game;

/// <summary>Celebrates a set of dice tiles that a collection level has opened.</summary>
public sealed class UnlockTileSetDialog : BaseDialog<UnlockTileSetDialogParameters>
{
    private const double SecondsBeforeTap = 1.2;

    /// <summary>The tiles that can be found from now on.</summary>
    public List<GameDice> Tiles = [];
    public TextLabel TileSetName = null!;
    public Studio.Engine.SceneObject TapToContinue = null!;

    private bool _isDone;

    /// <summary>Ends when the player has seen it.</summary>
    public static Task<bool> Display(EntityTemplate tileSet) => new UnlockTileSetDialogParameters { TileSetEt = tileSet }.Open();

    /// <summary>A tap that came too early doesn't end it.</summary>
    public override void OnEscapePressed()
    {
        if (_isDone)
        {
            Close();
        }
    }

    protected override void Show()
    {
        var set = Parameters.TileSetEt.Components.TileSet;
        TileSetName.Text = Loc.alize(set.Name);
        for (int i = 0; i < Tiles.Count; i++)
        {
            Tiles[i].SceneObject.SetActive(i < set.TileStyleEtids.Count);
            if (i < set.TileStyleEtids.Count)
            {
                Tiles[i].ShowTile(i + 1, set.TileStyleEtids[i], 1);
            }
        }

        TapToContinue.SetActive(false);
        ServiceLocator.Sound.PlayClip("LevelComplete");
        AllowClosing().WrapErrors();
    }

    private async Task AllowClosing()
    {
        await Wait(SecondsBeforeTap);
        _isDone = true;
        TapToContinue.SetActive(true);
    }
}
