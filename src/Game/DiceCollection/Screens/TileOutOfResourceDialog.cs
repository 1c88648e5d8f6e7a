using Studio.Engine;

namespace Studio.Game;

/// <summary>The player lacks something for a tile: matches bring it.</summary>
public sealed class TileOutOfResourceDialog : BaseDialog<TileOutOfResourceDialogParams>
{
    /// <param name="parentDialog">Closes, too, when the player goes to a match.</param>
    public static Task<bool> Display(BaseDialog? parentDialog) => new TileOutOfResourceDialogParams { ParentDialog = parentDialog }.Open();

    private void OnPlayClicked()
    {
        Close();
        Parameters.ParentDialog.Live()?.Close();
        ServiceLocator.Zomper.BeginPlayNewMatch("tile_oor").WrapErrors();
    }
}
