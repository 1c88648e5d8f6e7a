namespace Studio.Game;

/// <summary>Shows all tiers, the player's position among them, and the avatar frames that they unlock.</summary>
public sealed class LeagueDivisionsDialog : BaseDialog<LeagueDivisionDialogParams>
{
    public TabContainer Tabs = null!;
    public LeagueDivisionPyramidView DivisionsView = null!;
    public LeagueDivisionView FramesView = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new LeagueDivisionDialogParams().Open();

    protected override void Show()
    {
        Tabs.OnActiveTabChanged += _ => ShowTab();
        Tabs.Init();
        Stats.Count(StatsAction.leagues_view_divisions);
    }

    /// <summary>Fills the selected tab. The tab must be active by then, because its layout is measured.</summary>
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
