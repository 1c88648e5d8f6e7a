namespace Studio.Game;

/// <summary>The ladder of the leagues, where the player stands on it, and the frames that the leagues bring.</summary>
public sealed class LeagueDivisionsDialog : BaseDialog<LeagueDivisionDialogParams>
{
    public TabContainer Tabs = null!;
    public LeagueDivisionPyramidView DivisionsView = null!;
    public LeagueDivisionView FramesView = null!;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new LeagueDivisionDialogParams().Open();

    protected override void Show()
    {
        Tabs.OnActiveTabChanged += _ => ShowTab();
        Tabs.Init();
        Stats.Count(StatsAction.leagues_view_divisions);
    }

    /// <summary>Shows the chosen tab; both are measured where they stand.</summary>
    private void ShowTab()
    {
        var service = ServiceLocator.Leagues.Service;
        if (FramesView.SceneObject.ActiveInHierarchy)
        {
            FramesView.RenderDivisions(service.Configuration?.Tiers ?? []);
        }
        else
        {
            DivisionsView.RenderDivisions(service.CurrentLeague);
        }
    }
}
