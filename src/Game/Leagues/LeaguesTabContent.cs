namespace Studio.Game;

/// <summary>The lobby's tab with the player's league.</summary>
public sealed class LeaguesTabContent : BaseHomeTabContent
{
    public LeagueDialog LeagueDialog = null!;

    public override int FeatureEtid => KnownETs.FeatureLeagues;

    /// <summary>1 if the player hasn't seen the leagues yet or a season has ended.</summary>
    public override int News =>
        !IsOpen && ServiceLocator.Leagues is { IsRegistered: true } leagues && (LeagueTutorialDialog.IsDue || leagues.GetFirstUnclaimedReward() is not null) ? 1 : 0;

    public override void Display()
    {
        // The tab must be active, because its rows are measured.
        SceneObject.SetActive(true);
        LeagueDialog.Display(StatsSource).WrapErrors();
        base.Display();
    }

    public override Task PromptInterstitial() => LeagueDialog.Greet();
}
