namespace Studio.Game;

/// <summary>The tab of the lobby in which the player's league stands.</summary>
public sealed class LeaguesTabContent : BaseHomeTabContent
{
    public LeagueDialog LeagueDialog = null!;

    /// <summary>What led here.</summary>
    public string StatsSource { get; set; } = "tab_bar";

    public override void Display()
    {
        // The rows are measured where they stand.
        SceneObject.SetActive(true);
        LeagueDialog.Display(StatsSource).WrapErrors();
        base.Display();
    }

    public override Task PromptInterstitial() => LeagueDialog.Greet();
}
