/*
 * Shows an achievement season at different times and with different progress. Begin does the
 * groundwork: it moves the clock into the season, fills the other achievements through
 * AchievementScenes.Play, starts the season and gives it a tier and a score. The scenes then open
 * a dialog, a lobby card, the achievements tab or the table, and End moves the clock past the
 * season's end first. The clock has to be moved before the season is started or looked up.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The achievement seasons, from their announcement to their end.</summary>
public static class SeasonScenes
{
    /// <summary>
    /// Looked up on each use, so there is a result only while a season is active, which Begin takes
    /// care of.
    /// </summary>
    private static SeasonalAchievement Season => ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement()!;

    public static async Task Start()
    {
        await Begin("spring");
        SampleGame.OverLobby(() => SeasonalAchievementDialog.Display(Season));
    }

    public static async Task Halfway()
    {
        await Begin("autumn", tier: 1, share: 1);
        SampleGame.OverLobby(() => SeasonalAchievementDialog.Display(Season));
    }

    /// <summary>The variant with gems, which only some players see.</summary>
    public static async Task WithGems()
    {
        await Halfway();
        // The dialog from Halfway is already open, so it is closed and displayed again to pick up
        // the variant.
        Experiment("3");
        await Touch.Click("CloseButton");
        SeasonalAchievementDialog.Display(Season);
    }

    public static Task SpringCard() => ShowCard("spring", 0, 0.4);

    public static Task SummerCard() => ShowCard("summer", 2, 0.7);

    public static Task AutumnCard() => ShowCard("autumn", 1, 1);

    public static Task WinterCard() => ShowCard("winter", 0, 0);

    public static async Task Chest()
    {
        await ShowCard("winter", 1, 1);
        await Touch.Click("Claim");
        await Touch.Wait(1.5);
    }

    /// <summary>The player reaches a chest during a match.</summary>
    public static async Task Notice()
    {
        await Begin("autumn", tier: 1, share: 1);
        foreach (var (etid, state) in GameState.Player.AchievementStates)
        {
            // Play gives tiers up to 4, so 9 marks the other achievements as already announced.
            // The season stands at tier 1 but is marked 0, which leaves it as the one to announce.
            state.NotifTierIndex = etid == Season.EntityTemplate.EntityTemplateId ? 0 : 9;
        }

        await MatchScenes.Rolled();
        AchievementsNotificationDialog.Display().WrapErrors();
        await Touch.Wait(1);
    }

    public static async Task InList()
    {
        await Begin("summer", tier: 1, share: 0.6);
        GameState.Player.Flags["has_seen_achievements_tutorial"] = 1;
        SampleGame.OpenLobby();
        await Touch.Click("AchievementsTabButton");
    }

    public static async Task InDialog()
    {
        await Begin("spring", tier: 2, share: 0.9);
        SampleGame.OverLobby(AchievementsDialog.Display);
    }

    public static Task LastChance() => End("spring", isExtended: false);

    public static Task Ended() => End("winter", isExtended: true);

    /// <summary>Starts a season that has been running for ten days, with the given progress.</summary>
    internal static async Task Begin(string name, int tier = 0, double share = 0)
    {
        var template = GameState.Player.GetEntityTemplateByNameThisIsExpensive("e_season_" + name)!;
        var date = template.Components.SeasonalAchievement.StartDate.ToDateTime();
        // Ten days, seven hours and twelve minutes after the start. This comes before Play, whose
        // update should already see the new date.
        GoTo(date.AddDays(10.3));
        await AchievementScenes.Play(60, 0.5);
        var seasons = ServiceLocator.SeasonalAchievements;
        await seasons.CheckAndStartSeasonalAchievement();
        var progress = Season.Progress;
        // A new state replaces the old one, so nothing that Play wrote for this season remains.
        var state = GameState.Player.AchievementStates[template.EntityTemplateId] = new() { TierIndex = tier };
        state.Score = (int)(progress.CurrentGoalScore * share);
    }

    private static async Task ShowCard(string name, int tier, double share)
    {
        await Begin(name, tier, share);
        await SampleGame.OpenCard(SeasonalAchievementsFeature.Card);
    }

    private static async Task End(string name, bool isExtended)
    {
        await Begin(name, tier: 1, share: 0.8);
        // Kept in a variable, because the season may no longer count as active once the clock has
        // passed its end.
        var season = Season;
        GoTo(season.EndTimeUtc.AddHours(5));
        if (isExtended)
        {
            await ExtendSeasonalAchievementCommand.Create(season.EntityTemplate.EntityTemplateId).Enqueue();
            // The end is read again because the extension moves it, and the clock has to pass the
            // new end as well.
            GoTo(season.EndTimeUtc.AddHours(5));
        }

        SampleGame.OverLobby(() => SeasonalAchievementEndedDialog.Display(season).WrapErrors());
    }

    public static void Experiment(string variant) =>
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.SeasonalAchievements] = variant });

    public static void GoTo(DateTime time)
    {
        EngineApp.Current.Clock.SetUtcNow(time);
        // Updated at once, so that code running before the next frame already sees the new time.
        ServiceLocator.Time.Update();
    }
}
