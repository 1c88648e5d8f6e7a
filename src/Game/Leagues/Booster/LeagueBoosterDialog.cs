namespace Studio.Game;

/// <summary>Lists all tiers of the league booster. Each tier can be started while the one below it is active.</summary>
public sealed class LeagueBoosterDialog : BaseDialog<LeagueBoosterDialogParams>
{
    public List<LeagueBoosterTier> Tiers = [];

    /// <summary>Completes when the player closes the dialog.</summary>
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
