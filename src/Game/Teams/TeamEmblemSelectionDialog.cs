/*
 * Lists the available emblems and keeps the player's choice in a field of its own until it is
 * confirmed.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player choose a team's emblem.</summary>
public sealed class TeamEmblemSelectionDialog : BaseDialog<TeamEmblemSelectionDialogParams>
{
    public RecyclingList Options = null!;
    public TeamEmblemOption Option = null!;

    private string _chosen = "";

    public static Task<string> Display(string currentSelection) => new TeamEmblemSelectionDialogParams { Result = currentSelection }.Open();

    protected override void Show()
    {
        _chosen = Parameters.Result;
        // The callback reads the current choice whenever a cell is set up, so refreshing the views
        // is enough to move the mark.
        Options.Show(ServiceLocator.Teams.EmblemOptions, Option, (cell, emblem) => cell.Setup(emblem, emblem == _chosen, Choose));
    }

    private void Choose(string emblem)
    {
        _chosen = emblem;
        Options.RefreshViews();
    }

    private void OnOkClicked()
    {
        // The result is only overwritten here. Closing the dialog without OK leaves the emblem
        // that was passed in.
        Parameters.Result = _chosen;
        Close();
    }
}
