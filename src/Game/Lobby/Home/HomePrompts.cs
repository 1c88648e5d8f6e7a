namespace Studio.Game;

/// <summary>
/// What speaks to the player by itself at home, in its order: a line adds something. Each is asked whether it is due when its turn comes, and
/// none has to ask whether the player is still there.
/// </summary>
internal static class HomePrompts
{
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

        // It leads who has risen to the new league. Boards and events end with the same week: one visit tells of them, the next of this.
        new(static () => !HasSpoken && ServiceLocator.Leagues.GetFirstUnclaimedReward() is not null, static () =>
        {
            var reward = ServiceLocator.Leagues.GetFirstUnclaimedReward()!;
            return LeagueRewardsDialog.Display(reward, openLeagueDialogOnClose: reward.DidPromote);
        }),

        // One reminder or offer, if it is time for one and nothing else waits. Old news comes first.
        new(
            static () => !ServiceLocator.FtueUnlockingFeaturesManager.HasJustSpoken && !IsNewsOverdue && InterstitialPlanner.GetAutoHomeScenePrompt() is not null,
            static () => InterstitialPlanner.TryDisplay(InterstitialPlanner.GetAutoHomeScenePrompt())) { IsReminder = true },
    ];

    /// <summary>Announcements, one in some matches.</summary>
    public static readonly HomePrompt[] News =
    [
        new(RewardedAppTutorialDialog.ShouldDisplay, RewardedAppTutorialDialog.Display),
        new(LetrixNewFeatureDialog.ShouldDisplay, LetrixNewFeatureDialog.Display),
        new(static () => FtueUnlockingFeaturesManager.HasNews, static () => ServiceLocator.FtueUnlockingFeaturesManager.TryShowFeatureUnlockedDialog()),
        new(static () => ServiceLocator.SeasonalAchievements.HasEndToTell, static () => ServiceLocator.SeasonalAchievements.TellOfEnd()),
        new(static () => ServiceLocator.SeasonalAchievements.FindSeasonToTell() is not null, static () => SeasonalAchievementDialog.Display(ServiceLocator.SeasonalAchievements.FindSeasonToTell()!)),
        new(static () => DailyLeaderboardPrompt.IsDue(isWeekly: false), static () => DailyLeaderboardPrompt.Display(isWeekly: false)),
        new(static () => DailyLeaderboardPrompt.IsDue(isWeekly: true), static () => DailyLeaderboardPrompt.Display(isWeekly: true)),
        new(static () => PickPrizeNewFeatureDialog.ShouldDisplay, static () => ServiceLocator.PickPrize.Invite(PickPrizeNewFeatureDialog.Display(), "new_feature")),
        new(static () => PickPrizeLandingDialog.ShouldDisplay, static () => ServiceLocator.PickPrize.BeginPlay("auto_popup")),
        new(PickPrizeReminderDialog.ShouldDisplay, static () => ServiceLocator.PickPrize.Invite(PickPrizeReminderDialog.Display(), "reminder_popup")),
        new(PiggyBankDialog.ShouldAutoShow, static () => PiggyBankDialog.Display("auto_popup")),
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

    /// <summary>The reminders, which come if nothing else has spoken since the last match.</summary>
    public static readonly HomePrompt[] Reminders =
    [
        new(TempleReminderDialog.TryDisplay),
    ];
}
