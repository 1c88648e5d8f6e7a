using Studio.Engine;

namespace Studio.Game;

/// <summary>Explains that matches bring the resource that is missing for a tile.</summary>
public sealed class TileOutOfResourceDialog : BaseDialog<TileOutOfResourceDialogParams>
{
    /// <param name="parentDialog">Also closed if the player starts a match.</param>
    public static Task<bool> Display(BaseDialog? parentDialog) => new TileOutOfResourceDialogParams { ParentDialog = parentDialog }.Open();

    private void OnPlayClicked()
    {
        Close();
        Parameters.ParentDialog.Live()?.Close();
        ServiceLocator.Zomper.BeginPlayNewMatch("tile_oor").WrapErrors();
    }
}
