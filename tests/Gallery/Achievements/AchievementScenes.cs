/*
 * Puts a player's achievements, daily goals and daily tasks into chosen states and opens the
 * places that show them. Open sets the number of matches and has the achievements manager start a
 * new day; Play does the same and then spreads tiers and scores over the active achievements. A
 * scene calls one of them first, then changes single states or flags, and opens the lobby, table
 * or dialog last, because Play would overwrite earlier changes.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Achievements and daily goals.</summary>
public static class AchievementScenes
{
    /// <summary>After a few weeks: some achievements are completed, some can be claimed.</summary>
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
            // The lists exist only once Tab has opened the page, so they are scrolled afterwards.
            list.Scroller.ScrollPosition = 3600;
        }
    }

    /// <summary>The daily goals are still locked.</summary>
    public static async Task FirstVisit()
    {
        // Uses Open and not Play, so the states stay as the manager made them. The tab is clicked
        // here because OpenTab would mark the tutorial as seen.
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
        // A share of 1 brings the goals to their full score, so that there is something to claim.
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

    /// <summary>The daily tasks' card among those of other features.</summary>
    public static async Task TasksAtHome()
    {
        await Play(20, 1);
        var lobby = SampleGame.OpenLobby();
        lobby.SceneObject.GetComponentInChildren<LobbyCarouselView>()!.ScrollToItemType(DailyTasksFeature.Card.Name);
    }

    /// <summary>The daily tasks' button in the feature bar.</summary>
    public static async Task TasksInTheBar()
    {
        await Play(20, 1);
        // The feature bar is added before the lobby opens, so that it is there from the start.
        SampleGame.AddFeatureBar();
        SampleGame.OpenLobby();
    }

    public static async Task Tasks()
    {
        await Play(20, 0.4);
        SampleGame.OverLobby(() => DailyTasksDialog.Display().WrapErrors());
    }

    /// <summary>One task is completed, one can be claimed, and one is in progress.</summary>
    public static async Task TasksHalfDone()
    {
        await Play(20, 0.6);
        var tasks = DailyTasks.Get().Tasks;
        Finish(tasks[0]);
        // This score is meant to lie far above the task's goal, which makes it claimable while its
        // tier stays unclaimed. The remaining tasks keep the progress of 0.6 from Play.
        GameState.Player.AchievementStates[tasks[1].EntityTemplateId].Score = 1000000;
        SampleGame.OverLobby(() => DailyTasksDialog.Display().WrapErrors());
    }

    public static async Task TasksDone()
    {
        await FinishTasks();
        SampleGame.OverLobby(() => DailyTasksDialog.Display().WrapErrors());
    }

    public static async Task TasksChest()
    {
        await TasksDone();
        // The dialog needs a moment to open before its chest can be clicked; the longer wait
        // afterwards lets the chest play out.
        await Touch.Wait(1);
        await Touch.Click("ClaimChestButton");
        await Touch.Wait(6);
    }

    public static async Task TasksOver()
    {
        await FinishTasks();
        // The group's reward is claimed before the dialog opens, so the dialog starts with nothing
        // left to collect.
        await ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue();
        SampleGame.OverLobby(() => DailyTasksDialog.Display().WrapErrors());
    }

    /// <summary>Yesterday's goals, whose rewards were granted automatically.</summary>
    public static async Task Uncollected()
    {
        await Play(20, 1);
        // The flags hold one amount for each reward, here 3 and 20, under a key that ends with the
        // reward's id.
        GameState.Player.Flags["goals_paid_" + KnownETs.Gems] = 3;
        GameState.Player.Flags["goals_paid_" + KnownETs.Xp] = 20;
        SampleGame.OverLobby(() => UncollectedGoalsDialog.Display().WrapErrors());
    }

    /// <summary>The list for developers, which their settings can't open yet.</summary>
    public static async Task ForDevelopers()
    {
        await Play(20, 0.5);
        SampleGame.OverLobby(DebugAchievementsDialog.Display);
    }

    /// <summary>The player's statistics page also leads to the achievements.</summary>
    public static async Task AtMyNumbers()
    {
        await Play(20, 1);
        PlayerStatsScenes.Regular();
    }

    public static async Task Notice()
    {
        await Play(20, 1);
        SampleGame.OpenLobby();
        AchievementsNotificationDialog.Display().WrapErrors();
        await Touch.Wait(1);
    }

    /// <summary>The notification covers neither dice nor scores, and lets touches through.</summary>
    public static async Task NoticeAtTable()
    {
        await Play(20, 1);
        await MatchScenes.Rolled();
        AchievementsNotificationDialog.Display().WrapErrors();
        await Touch.Wait(1);
    }

    private static async Task FinishTasks()
    {
        // Play sets the tier of each goal back to 0, so it has to run before Finish.
        await Play(20, 1);
        foreach (var task in DailyTasks.Get().Tasks)
        {
            Finish(task);
        }
    }

    /// <summary>
    /// Moves the task past its first tier, whose index is 0, and leaves its score alone.
    /// </summary>
    private static void Finish(EntityTemplate task) => GameState.Player.AchievementStates[task.EntityTemplateId].TierIndex = 1;

    private static async Task OpenTab()
    {
        // Set before the lobby opens, so that the tutorial doesn't get in the way of the tab.
        GameState.Player.Flags["has_seen_achievements_tutorial"] = 1;
        SampleGame.OpenLobby();
        await Touch.Click("AchievementsTabButton");
    }

    /// <summary>
    /// Replaces the player's statistics and passes on an empty config, both before Init, so the
    /// manager starts from them. The new day is announced before DoUpdate, which is awaited so that
    /// callers find the states ready.
    /// </summary>
    private static async Task Open(int matches)
    {
        var player = GameState.Player;
        player.PlayerStats = new PlayerStatistics { GamesPlayed = matches };
        player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string>());
        var achievements = ServiceLocator.Achievements;
        achievements.Init();
        achievements.SetNewDay(true);
        await achievements.DoUpdate();
    }

    /// <param name="matches">The number of matches that the player has played.</param>
    /// <param name="share">The progress of today's goals, from 0 to 1.</param>
    internal static async Task Play(int matches, double share)
    {
        await Open(matches);
        int place = 0;
        foreach (var template in ServiceLocator.Achievements.GetAllActiveAchievements())
        {
            // States are looked up and not created here, which is why Open has to run first.
            var state = GameState.Player.AchievementStates[template.EntityTemplateId];
            var progress = AchievementsManager.Of(template);
            bool isGoal = progress.Component.AchievementGroupEtid != 0;
            // Goals start at tier 0; the others vary with their place to give a mixed list. Place
            // 4 gets tier 4, place 5 gets 5 % 3 = 2. Goals are counted too, so they shift the
            // pattern.
            state.TierIndex = isGoal ? 0 : place % 5 == 4 ? 4 : place % 3;
            // A goal's score is cut to a whole number: half of 3 becomes 1. The others get one to
            // four quarters of their goal: place 1 a quarter, places 0 and 4 all of it.
            state.Score = isGoal ? (int)(progress.CurrentGoalScore * share) : progress.CurrentGoalScore * (place % 4 == 0 ? 4 : place % 4) / 4;
            place++;
        }
    }
}
