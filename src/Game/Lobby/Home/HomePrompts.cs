namespace Studio.Game;

/// <summary>
/// Everything that the home screen shows automatically, in order. The conditions are checked one after another, and don't need to check whether the
/// player is still there.
/// </summary>
internal static class HomePrompts
{
    /// <summary>The name of the reminders of pick-a-prize.</summary>
    public const string PickPrize = "pick_prize";

    /// <summary>Shown when the player enters the lobby, on any tab and before the tab's own prompts.</summary>
    public static readonly HomePrompt[] OnArrival =
    [
        new(static () => ServiceLocator.AlbumEventManager.HasNewAlbum, static () => AlbumEventIntroDialog.Display(ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!)),
        new(static () => ZomperGameManager.HasSeasonNews, static () => ServiceLocator.Zomper.TellOfSeasons()),
    ];

    /// <summary>Prizes. After a long absence, several can be shown one after another.</summary>
    public static readonly HomePrompt[] Prizes =
    [
        new(static () => TurnProgressChestManager.HasUnseenChest, TurnProgressChestManager.ShowUnseenChest),
        new(SubscriberRewardsDialog.DisplayIfRelevant),
        new(static () => ServiceLocator.MOTDs.HasNewGift, MOTDDialog.Display),
        new(static () => ServiceLocator.Events.ArePrizesDue(), static () => ServiceLocator.Events.HandOutPrizes(static () => LobbyScreenView.HasAttention)),
        new(static () => WinStreakLadderManager.FindBrokenAway() is not null, static () => WinStreakLadderManager.TellOfBrokenAway(WinStreakLadderManager.FindBrokenAway()!)),
        new(static () => ServiceLocator.Temple.CelebrateUnseenChest()),

        // There are no new tasks until this chest has been opened.
        new(static () => DailyTasks.Get().IsChestLate, DailyTasks.OpenChest),

        // The goals' rewards have already been paid, so this can wait until nothing else is shown.
        new(static () => !HasSpoken && ServiceLocator.Leagues.GetFirstUnclaimedReward() is null && UncollectedGoalsDialog.ShouldDisplay(), UncollectedGoalsDialog.Display),
        new(LevelUpDialog.DisplayIfDue),

        // A payment that was delayed because the game was killed or offline.
        new(static () => ServiceLocator.RewardedPlay.HasReachedOffer, static () => ServiceLocator.RewardedPlay.CelebrateReached()),

        // Opens the leagues if the player has been promoted. The leaderboards and events end at the same time as the league's week, so on the first
        // day after it this is only shown if there was no other prize.
        new(static () => ServiceLocator.Leagues is var leagues && leagues.GetFirstUnclaimedReward() is not null && !(HasSpoken && leagues.IsWeekNew), static () =>
        {
            var reward = ServiceLocator.Leagues.GetFirstUnclaimedReward()!;
            return LeagueRewardsDialog.Display(reward, openLeagueDialogOnClose: reward.DidPromote);
        }),
    ];

    /// <summary>Announcements, at most one in three matches.</summary>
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

    /// <summary>True if a feature was unlocked before the last match and can be announced now.</summary>
    public static bool IsNewsOverdue => !FtueUnlockingFeaturesManager.HasHeardNews && OpeningOfNews < (GameState.Player.PlayerStats?.GamesPlayed ?? 0);

    /// <inheritdoc cref="FtueUnlockingFeaturesManager.OpeningOfNews"/>
    public static int? OpeningOfNews => FtueUnlockingFeaturesManager.OpeningOfNews;

    /// <summary>
    /// True if an announcement, a tutorial or the result of a league's week is waiting on the home screen. False while there is a new album, because
    /// the next match begins with its introduction.
    /// </summary>
    public static bool HasNews => !ServiceLocator.AlbumEventManager.HasNewAlbum
        && (ServiceLocator.Leagues.GetFirstUnclaimedReward() is not null
            || (FtueUnlockingFeaturesManager.CanHearNews && (OpeningOfNews is not null || ServiceLocator.UXScripts.HasLesson)));

    /// <summary>Offers, prize wheels and questions. The interstitial planner limits how often each of them is shown.</summary>
    private static readonly HomeReminder _offers =
        new("offers", static () => InterstitialPlanner.GetAutoHomeScenePrompt() is not null, static () => InterstitialPlanner.TryDisplay(InterstitialPlanner.GetAutoHomeScenePrompt())) { HasOwnPace = true };

    /// <summary>Recurring reminders. Those with the same name share their turns and refusals.</summary>
    private static readonly HomeReminder[] _reminders =
    [
        new("boards", static () => DailyLeaderboardPrompt.IsDue(isWeekly: false), static () => DailyLeaderboardPrompt.Display(isWeekly: false)),
        new("boards", static () => DailyLeaderboardPrompt.IsDue(isWeekly: true), static () => DailyLeaderboardPrompt.Display(isWeekly: true)),
        new(PickPrize, static () => !PickPrizeNewFeatureDialog.ShouldDisplay && PickPrizeLandingDialog.ShouldDisplay, static () => Unanswered(ServiceLocator.PickPrize.BeginPlay("auto_popup"))),
        new(PickPrize, static () => !PickPrizeNewFeatureDialog.ShouldDisplay && PickPrizeReminderDialog.ShouldDisplay(), static () => Unanswered(ServiceLocator.PickPrize.Invite(PickPrizeReminderDialog.Display(), "reminder_popup"))),
        new("piggy_bank", static () => PiggyBankDialog.ShouldRemind, static () => PiggyBankDialog.Display("auto_popup")),
        new("temple", static () => TempleReminderDialog.IsDue, TempleReminderDialog.Display),
    ];

    /// <summary>Opening the game doesn't count as accepting the reminder. Only a finished run does.</summary>
    private static async Task<bool> Unanswered(Task shown)
    {
        await shown;
        return false;
    }

    /// <summary>
    /// Returns the reminders and offers in the order in which they are checked. Every other turn is for an offer; the reminders take turns for the
    /// rest.
    /// </summary>
    public static IEnumerable<HomeReminder> GetReminders()
    {
        var inTurn = _reminders.OrderBy(reminder => reminder.LastTurn);
        return _offers.LastTurn > _reminders.Max(reminder => reminder.LastTurn) ? inTurn.Append(_offers) : inTurn.Prepend(_offers);
    }
}
