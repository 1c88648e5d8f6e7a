namespace Studio.Game;

/// <summary>Lists the actions that earn league points, and how many points each one earns.</summary>
public sealed class LeagueActionsDialog : BaseDialog<LeagueActionsDialogParams>
{
    public LeagueActionLineItem ActionTemplate = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new LeagueActionsDialogParams().Open();

    protected override void Show()
    {
        Stats.Count(StatsAction.leagues_view_how_to_earn_points);
        LeagueActionLineItem.ShowAll(ActionTemplate, this);
    }
}
