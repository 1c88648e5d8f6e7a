using Studio.Game;

namespace Studio.Gallery;

/// <summary>Achievements and the goals of the day.</summary>
public static class AchievementScenes
{
    /// <summary>After some weeks: some are done, some wait to be claimed.</summary>
    public static async Task Tab()
    {
        await Play(1200, 0.8);
        await OpenTab();
    }

    public static async Task TabScrolled()
    {
        await Tab();
        foreach (var list in ServiceLocator.UI.SceneCanvas.GetComponentsInChildren<AchievementsUI>())
        {
            list.Scroller.ScrollPosition = 3600;
        }
    }

    /// <summary>The goals of the day aren't open yet.</summary>
    public static async Task FirstVisit()
    {
        await Open(3);
        SampleGame.OpenLobby();
        await Touch.Click("AchievementsTabButton");
    }

    public static async Task Dialog()
    {
        await Play(60, 0.3);
        SampleGame.OverLobby(AchievementsDialog.Display);
    }

    public static async Task Claiming()
    {
        await Play(60, 1);
        await OpenTab();
        await Touch.Click("ClaimButton");
        await Touch.Wait(0.5);
    }

    public static async Task NewFeature()
    {
        await Open(3);
        SampleGame.OverLobby(AchievementsNewFeatureDialog.Display);
    }

    /// <summary>The announcement that a player meets at home after the eighth match.</summary>
    public static async Task NewTeams()
    {
        await Open(8);
        SampleGame.OverLobby(() => ShowNews(KnownETs.FeatureTeams));
    }

    public static async Task NewDice()
    {
        await Open(1);
        SampleGame.OverLobby(() => ShowNews(KnownETs.FeatureCosmetics));
    }

    public static async Task NewGoals()
    {
        await Open(5);
        SampleGame.OverLobby(() => ShowNews(KnownETs.FeatureDailyGoals));
    }

    public static async Task NewLeagues()
    {
        await Open(4);
        SampleGame.OverLobby(() => ShowNews(KnownETs.FeatureLeagues));
    }

    public static async Task NewOpponents()
    {
        await Open(6);
        SampleGame.OverLobby(() => ShowNews(KnownETs.FeatureSuggestedMatches));
    }

    public static async Task NewLeaderboards()
    {
        await Open(8);
        SampleGame.OverLobby(() => ShowNews(KnownETs.FeatureLeaderboard));
    }

    public static async Task Notice()
    {
        await Play(20, 1);
        SampleGame.OpenLobby();
        AchievementsNotificationDialog.Display().WrapErrors();
        await Touch.Wait(1);
    }

    /// <summary>It hides neither the dice nor the buttons.</summary>
    public static async Task NoticeAtTable()
    {
        await Play(20, 1);
        await MatchScenes.Rolled();
        AchievementsNotificationDialog.Display().WrapErrors();
        await Touch.Wait(1);
    }

    private static void ShowNews(int featureEtid) =>
        FeatureUnlockedDialog.Display(featureEtid, GameState.Player.GetEntityTemplateById(featureEtid)!.Components.Feature.FeatureUnlockedPrompts[0]);

    private static async Task OpenTab()
    {
        GameState.Player.Flags["has_seen_achievements_tutorial"] = 1;
        SampleGame.OpenLobby();
        await Touch.Click("AchievementsTabButton");
    }

    private static async Task Open(int matches)
    {
        var player = GameState.Player;
        player.PlayerStats = new PlayerStatistics { GamesPlayed = matches };
        player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string>());
        var achievements = ServiceLocator.Achievements = new AchievementsManager();
        achievements.Init();
        achievements.SetNewDay(true);
        await achievements.DoUpdate();
    }

    /// <param name="matches">What the player has done.</param>
    /// <param name="share">How much of today's goals.</param>
    internal static async Task Play(int matches, double share)
    {
        await Open(matches);
        int place = 0;
        foreach (var template in ServiceLocator.Achievements.GetAllActiveAchievements())
        {
            var state = GameState.Player.AchievementStates[template.EntityTemplateId];
            var progress = AchievementsManager.Of(template);
            bool isGoal = progress.Component.AchievementGroupEtid != 0;
            state.TierIndex = isGoal ? 0 : place % 5 == 4 ? 4 : place % 3;
            state.Score = isGoal ? (int)(progress.CurrentGoalScore * share) : progress.CurrentGoalScore * (place % 4 == 0 ? 4 : place % 4) / 4;
            place++;
        }
    }
}
