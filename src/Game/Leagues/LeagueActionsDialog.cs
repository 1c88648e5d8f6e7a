namespace Studio.Game;

/// <summary>The ways to earn league points, and how many each brings.</summary>
public sealed class LeagueActionsDialog : BaseDialog<LeagueActionsDialogParams>
{
    public LeagueActionLineItem ActionTemplate = null!;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new LeagueActionsDialogParams().Open();

    protected override void Show()
    {
        Stats.Count(StatsAction.leagues_view_how_to_earn_points);
        LeagueActionLineItem.ShowAll(ActionTemplate, this);
    }
}
