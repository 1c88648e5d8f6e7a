namespace Studio.Game;

/// <summary>
/// What speaks to the player by itself at home, in its order: a line adds something. Each is asked whether it is due when its turn comes, and
/// none has to ask whether the player is still there.
/// </summary>
internal static class HomePrompts
{
    /// <summary>The name under which pick-a-prize reminds of itself.</summary>
    public const string PickPrize = "pick_prize";

    /// <summary>What may speak to a player who comes into the lobby, whatever tab it opens, before the tab does.</summary>
    public static readonly HomePrompt[] OnArrival =
    [
        new(static () => ServiceLocator.AlbumEventManager.HasNewAlbum, static () => AlbumEventIntroDialog.Display(ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!)),
        new(static () => ZomperGameManager.HasSeasonNews, static () => ServiceLocator.Zomper.TellOfSeasons()),
    ];

    /// <summary>What has been won. Who was away for long finds one thing after another.</summary>
    public static readonly HomePrompt[] Prizes =
    [
        new(static () => TurnProgressChestManager.HasUnseenChest, TurnProgressChestManager.ShowUnseenChest),
        new(SubscriberRewardsDialog.DisplayIfRelevant),
        new(static () => ServiceLocator.MOTDs.HasNewGift, MOTDDialog.Display),
        new(static () => ServiceLocator.Events.ArePrizesDue(), static () => ServiceLocator.Events.HandOutPrizes(static () => LobbyScreenView.HasAttention)),
        new(static () => WinStreakLadderManager.FindBrokenAway() is not null, static () => WinStreakLadderManager.TellOfBrokenAway(WinStreakLadderManager.FindBrokenAway()!)),
        new(static () => ServiceLocator.Temple.CelebrateUnseenChest()),

        // Until it is open, it keeps new tasks back.
        new(static () => DailyTasks.Get().IsChestLate, DailyTasks.OpenChest),

        // What it tells of is paid already, and can wait until nothing else speaks.
        new(static () => !HasSpoken && ServiceLocator.Leagues.GetFirstUnclaimedReward() is null && UncollectedGoalsDialog.ShouldDisplay(), UncollectedGoalsDialog.Display),
        new(LevelUpDialog.DisplayIfDue),

        // Money that a kill or a bad line has kept back.
        new(static () => ServiceLocator.RewardedPlay.HasReachedOffer, static () => ServiceLocator.RewardedPlay.CelebrateReached()),

        // It leads who has risen to the new league. Boards and events end with the same week: on the day after, one visit tells of them, the next of this.
        new(static () => ServiceLocator.Leagues is var leagues && leagues.GetFirstUnclaimedReward() is not null && !(HasSpoken && leagues.IsWeekNew), static () =>
        {
            var reward = ServiceLocator.Leagues.GetFirstUnclaimedReward()!;
            return LeagueRewardsDialog.Display(reward, openLeagueDialogOnClose: reward.DidPromote);
        }),
    ];

    /// <summary>Announcements, one in some matches.</summary>
    public static readonly HomePrompt[] News =
    [
        new(RewardedAppTutorialDialog.ShouldDisplay, RewardedAppTutorialDialog.Display),
        new(LetrixNewFeatureDialog.ShouldDisplay, LetrixNewFeatureDialog.Display),
        new(static () => FtueUnlockingFeaturesManager.HasNews, static () => ServiceLocator.FtueUnlockingFeaturesManager.TryShowFeatureUnlockedDialog()),
        new(static () => ServiceLocator.SeasonalAchievements.HasEndToTell, static () => ServiceLocator.SeasonalAchievements.TellOfEnd()),
        new(static () => ServiceLocator.SeasonalAchievements.FindSeasonToTell() is not null, static () => SeasonalAchievementDialog.Display(ServiceLocator.SeasonalAchievements.FindSeasonToTell()!)),
        new(static () => PickPrizeNewFeatureDialog.ShouldDisplay, static () => ServiceLocator.PickPrize.Invite(PickPrizeNewFeatureDialog.Display(), "new_feature")),
        new(static () => PiggyBankDialog.IsNew, static () => PiggyBankDialog.Display("auto_popup")),
        new(NewTilesDialog.ShouldDisplay, NewTilesDialog.Display),
        new(static () => ServiceLocator.MOTDs.ShouldPrompt, MOTDDialog.Display),
    ];

    private static bool HasSpoken => ServiceLocator.FtueUnlockingFeaturesManager.HasSpoken;

    /// <summary>Something had opened before the last match, and the player hasn't heard of anything new for some matches.</summary>
    public static bool IsNewsOverdue => !FtueUnlockingFeaturesManager.HasHeardNews && OpeningOfNews < (GameState.Player.PlayerStats?.GamesPlayed ?? 0);

    /// <summary>After how many matches the feature opened that is announced next; null where there is none.</summary>
    public static int? OpeningOfNews => FtueUnlockingFeaturesManager.OpeningOfNews;

    /// <summary>
    /// A feature has opened that the player is to be led to at home, or to hear of, or a league's week has ended, which waits for its own visit.
    /// While a new album waits, the next match begins with its introduction instead.
    /// </summary>
    public static bool HasNews => !ServiceLocator.AlbumEventManager.HasNewAlbum
        && (ServiceLocator.Leagues.GetFirstUnclaimedReward() is not null
            || (FtueUnlockingFeaturesManager.CanHearNews && (OpeningOfNews is not null || ServiceLocator.UXScripts.HasLesson)));

    /// <summary>Adverts for the shop, wheels and questions. They have a pace of their own for those who decline.</summary>
    private static readonly HomeReminder _offers = new("offers", static () => InterstitialPlanner.GetAutoHomeScenePrompt() is not null, static async () =>
    {
        await InterstitialPlanner.TryDisplay(InterstitialPlanner.GetAutoHomeScenePrompt());
        return true;
    });

    /// <summary>What comes again and again. Those that share a name are declined together.</summary>
    private static readonly HomeReminder[] _reminders =
    [
        new("boards", static () => DailyLeaderboardPrompt.IsDue(isWeekly: false), static () => DailyLeaderboardPrompt.Display(isWeekly: false)),
        new("boards", static () => DailyLeaderboardPrompt.IsDue(isWeekly: true), static () => DailyLeaderboardPrompt.Display(isWeekly: true)),
        new(PickPrize, static () => !PickPrizeNewFeatureDialog.ShouldDisplay && PickPrizeLandingDialog.ShouldDisplay, static () => Unanswered(ServiceLocator.PickPrize.BeginPlay("auto_popup"))),
        new(PickPrize, static () => !PickPrizeNewFeatureDialog.ShouldDisplay && PickPrizeReminderDialog.ShouldDisplay(), static () => Unanswered(ServiceLocator.PickPrize.Invite(PickPrizeReminderDialog.Display(), "reminder_popup"))),
        new("piggy_bank", static () => PiggyBankDialog.ShouldRemind, static () => PiggyBankDialog.Display("auto_popup")),
        new("temple", static () => TempleReminderDialog.IsDue, TempleReminderDialog.Display),
    ];

    /// <summary>To open the game is no answer yet: only a run that ends is one.</summary>
    private static async Task<bool> Unanswered(Task shown)
    {
        await shown;
        return false;
    }

    /// <summary>Reminders and offers in the order in which they are asked: offers have every other turn, and the reminders share the rest.</summary>
    public static IEnumerable<HomeReminder> GetReminders()
    {
        var inTurn = _reminders.OrderBy(reminder => reminder.LastTurn);
        return _offers.LastTurn > _reminders.Max(reminder => reminder.LastTurn) ? inTurn.Append(_offers) : inTurn.Prepend(_offers);
    }
}
