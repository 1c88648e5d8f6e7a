namespace Studio.Game;

/// <summary>The ladder of the leagues, and where the player stands on it.</summary>
public sealed class LeagueDivisionsDialog : BaseDialog<LeagueDivisionDialogParams>
{
    public LeagueDivisionPyramidView DivisionsView = null!;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new LeagueDivisionDialogParams().Open();

    protected override void Show()
    {
        MainAdBanner.SuppressUntil(Closing);
        DivisionsView.RenderDivisions(ServiceLocator.Leagues.Service?.CurrentLeague ?? "");
        Stats.Count(StatsAction.leagues_view_divisions);
    }
}
