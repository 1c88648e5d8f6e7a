namespace Studio.Game;

/// <summary>All tiers of the league booster, each to be started while the one below runs.</summary>
public sealed class LeagueBoosterDialog : BaseDialog<LeagueBoosterDialogParams>
{
    public List<LeagueBoosterTier> Tiers = [];

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display(string source) => new LeagueBoosterDialogParams { Source = source }.Open();

    public void Render()
    {
        int previous = 0;
        var tiers = LeagueBoosterTier.GetTiers().ToList();
        for (int i = 0; i < Tiers.Count; i++)
        {
            Tiers[i].SceneObject.SetActive(i < tiers.Count);
            if (i < tiers.Count)
            {
                Tiers[i].Render(this, i, tiers[i].Tier, tiers[i].State, previous);
                previous = tiers[i].Tier.MultiplierPercent;
            }
        }
    }

    protected override void Show()
    {
        Stats.Count(StatsAction.leagues_booster_view_screen, (StatsProp.source, Parameters.Source));
        Render();
    }
}
