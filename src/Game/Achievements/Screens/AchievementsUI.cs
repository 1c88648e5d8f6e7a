/*
 * Builds one recycling list in which the active season, the daily goals and the daily tasks come
 * before the sorted achievements. Display starts a watch whose change notices lead to UpdateUI,
 * which rebuilds all rows from the current state, and Unsubscribe or destruction ends it. Rows
 * call back into Claim and Act, so the list decides what a tap does. Claims run through _taps, and
 * change notices that arrive during one are dropped, which is why a claim rebuilds the list itself
 * at its end.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A list of the daily goals, the daily tasks and all achievements.</summary>
public sealed class AchievementsUI : Component
{
    private const string Source = "achievements_view";

    public RecyclingList Scroller = null!;
    public AchievementUI AchievementUITemplate = null!;
    public AchievementUIDailyContainer AchievementDailyUITemplate = null!;
    public AchievementUIDailyTaskContainer AchievementDailyTaskUITemplate = null!;
    public AchievementHeader AchievementsHeader = null!;
    public SeasonalAchievementListItem SeasonalAchievementTemplate = null!;

    private AchievementWatch? _watch;
    private readonly OneAtATime _taps = new();

    /// <summary>The target for claimed experience.</summary>
    public RectTransform? XpTarget { get; set; }

    /// <summary>Called after a claim, for example to show a level-up.</summary>
    public Func<Task>? OnAchievementClaimed { get; set; }

    /// <summary>Shows the list and keeps it up to date until <see cref="Unsubscribe"/> is called.</summary>
    public void Display()
    {
        // Without this, a second Display would replace the field while the earlier watch went on
        // calling OnChanged.
        Unsubscribe();
        _watch = new(OnChanged);
        UpdateUI();
        Scroller.ScrollPosition = 0;
    }

    /// <summary>
    /// The field keeps its disposed watch, so closing the tab and then destroying it disposes the
    /// same watch twice.
    /// </summary>
    public void Unsubscribe() => _watch?.Dispose();

    public void UpdateUI()
    {
        // Common data for all rows. The achievement stays null for the header and the daily
        // containers, and a copy made with "with" sets it where a row needs one.
        var data = new AchievementUICellData(null, Claim, Act);
        List<(AchievementCell Template, AchievementUICellData Data)> rows = [];
        if (ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement() is { } season)
        {
            rows.Add((SeasonalAchievementTemplate, data with { Achievement = season.EntityTemplate }));
        }

        // The array can hold null for a missing goal, so its length says nothing; one real goal is
        // enough for the row.
        if (Array.Exists(AchievementUIDailyContainer.GetGoals(), goal => goal is not null))
        {
            rows.Add((AchievementDailyUITemplate, data));
        }

        if (DailyTasks.Get().Tasks.Count > 0)
        {
            rows.Add((AchievementDailyTaskUITemplate, data));
        }

        // The header divides the rows above from the achievements below, so it is left out when
        // nothing stands above it.
        if (rows.Count > 0)
        {
            rows.Add((AchievementsHeader, data));
        }

        // Unclaimable, incomplete achievements are ordered by their share of the current goal: 3
        // of 4 (0.75) comes before 5 of 10 (0.5).
        rows.AddRange(SortAchievements(ServiceLocator.Achievements.GetActiveAchievements())
            .Select(template => ((AchievementCell)AchievementUITemplate, data with { Achievement = template })));
        Scroller.Show(rows, row => row.Template, (cell, row) => cell.Setup(row.Data));
    }

    /// <summary>Sorts what can be claimed first, then by progress; completed achievements come last.</summary>
    public static IEnumerable<EntityTemplate> SortAchievements(IEnumerable<EntityTemplate> achievements) => achievements
        .Select(AchievementsManager.Of)
        .OrderBy(progress => progress.IsClaimable ? 0 : progress.IsComplete ? 2 : 1)
        .ThenByDescending(progress => progress.Score / (double)progress.CurrentGoalScore)
        .ThenBy(progress => progress.Component.Presentation.DisplayOrder)
        .Select(progress => progress.Achievement);

    /// <summary>Closes all dialogs and starts the activity that an achievement requires.</summary>
    public static async Task Follow(string action)
    {
        ServiceLocator.UI.CloseOpenDialogs();
        switch (action)
        {
            case "play_match":
                await ServiceLocator.Zomper.BeginPlayNewMatch("achievement_action");
                break;
            case "play_daily":
                await ServiceLocator.DailyChallengeManager.PlayDailyChallenge("achievement_action");
                break;
            case "tiles_tab":
                LobbyScreenView.GoTo("cosmetics");
                break;
            case "events_tab":
                LobbyScreenView.GoTo("events");
                break;
            case "letrix":
                var letrix = ServiceLocator.LetrixManager;
                // Only a positive id starts a game; otherwise the tap has just closed the dialogs.
                if (await letrix.GetFreeBoard() is > 0 and var etid)
                {
                    await letrix.BeginLetrixGame(etid, Source, "", isProgressionQuest: false);
                }

                break;
        }
    }

    protected override void OnDestroy() => Unsubscribe();

    /// <summary>Ignores changes during a claim, so that the row isn't rebuilt while its rewards are flying.</summary>
    private void OnChanged()
    {
        if (!_taps.IsBusy)
        {
            UpdateUI();
        }
    }

    private Task Claim(AchievementUI row) => _taps.Run(async () =>
    {
        await row.BeginClaim(XpTarget);
        await (OnAchievementClaimed?.Invoke() ?? Task.CompletedTask);
        // The list can be destroyed while the claim or the level-up is awaited.
        if (!IsDestroyed)
        {
            UpdateUI();
        }
    });

    /// <summary>
    /// Watching a video keeps the list open and refreshes it afterwards, while the other actions go
    /// through Follow, which closes dialogs.
    /// </summary>
    private Task Act(string action) => action == "watch_rv" ? WatchVideo() : Follow(action);

    private async Task WatchVideo()
    {
        await SpawnRewardedVideo.ForGems(Source, GameState.Player.Tuning.WaitingRvGemAmount);
        if (!IsDestroyed)
        {
            UpdateUI();
        }
    }
}
