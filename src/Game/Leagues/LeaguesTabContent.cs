namespace Studio.Game;

/// <summary>The tab of the lobby in which the player's league stands.</summary>
public sealed class LeaguesTabContent : BaseHomeTabContent
{
    public LeagueDialog LeagueDialog = null!;

    public override int FeatureEtid => KnownETs.FeatureLeagues;

    /// <summary>Leagues that were never seen, or a season that has ended.</summary>
    public override int News =>
        !IsOpen && ServiceLocator.Leagues is { IsRegistered: true } leagues && (LeagueTutorialDialog.IsDue || leagues.GetFirstUnclaimedReward() is not null) ? 1 : 0;

    public override void Display()
    {
        // The rows are measured where they stand.
        SceneObject.SetActive(true);
        LeagueDialog.Display(StatsSource).WrapErrors();
        base.Display();
    }

    public override Task PromptInterstitial() => LeagueDialog.Greet();
}
