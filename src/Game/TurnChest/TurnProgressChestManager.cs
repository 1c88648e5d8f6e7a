namespace Studio.Game;

/// <summary>Manages the turn chests. Each day has several, which are filled one after the other with the points of each turn.</summary>
public static class TurnProgressChestManager
{
    private const string UnseenFlag = "turn_chest_unseen";
    private const int Waits = 1;

    /// <summary>
    /// The chest is being shown to the player. If a turn fills the next chest meanwhile, the flag returns to <see cref="Waits"/>, so that the next
    /// chest is shown, too.
    /// </summary>
    private const int IsOpening = 2;

    private const int LastCallHour = 20;
    private const int MorningHour = 9;
    private const int MorningMinutes = 30;
    private const int DaysAhead = 7;

    private static readonly DateTime _firstDay = new(2023, 4, 16);

    public static TurnProgressChestComponent TurnProgressChestComponent =>
        ET.Get(KnownETs.FeatureTurnsProgressChest)?.Components?.TurnProgressChest ?? new();

    public static bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureTurnsProgressChest) && TurnProgressChestComponent.Tuning.Count > 0;

    /// <summary>Returns the index of the player's local day.</summary>
    public static int GetCurrentDailyIndex(DateTime localTime) => (localTime - _firstDay).Days;

    /// <summary>Returns true if the player's progress is from another day.</summary>
    public static bool IsStateProgressExpired(Player player, DateTime localTime) =>
        player.TurnProgressChestState is { } state && !IsOfDay(state, GetCurrentDailyIndex(localTime));

    /// <summary>
    /// Returns whether the chests belong to the given day. Also accepts chests of the following day: players who travel west may have the same day
    /// twice, but get no new chests.
    /// </summary>
    public static bool IsOfDay(TurnProgressChestState state, int day) => state.CurrentDayIndex == day || state.CurrentDayIndex == day + 1;

    /// <summary>Returns true if the player has opened all chests of the day.</summary>
    public static bool IsStateCapped(Player player, DateTime localTime) => CountOpened(player, localTime) == TurnProgressChestComponent.Tuning.Count;

    /// <summary>Returns the number of opened chests of the day. Limited to the number in the content, which may have been reduced.</summary>
    public static int CountOpened(Player player, DateTime localTime) =>
        player.TurnProgressChestState is not { } state || IsStateProgressExpired(player, localTime) ? 0
        : Math.Min(state.CurrentChestIndex + (state.CurrentProgress >= state.CurrentThreshold ? 1 : 0), TurnProgressChestComponent.Tuning.Count);

    /// <summary>Returns the chest that the next turn fills, with its progress. Surplus points of the previous chest count towards it.</summary>
    public static (TurnProgressChestTuning Chest, int Progress, int Threshold) GetCurrentChest(Player player, DateTime localTime)
    {
        var tuning = TurnProgressChestComponent.Tuning;
        if (player.TurnProgressChestState is not { } state || IsStateProgressExpired(player, localTime) || state.CurrentChestIndex >= tuning.Count)
        {
            return (tuning[0], 0, tuning[0].Goal);
        }

        if (state.CurrentProgress < state.CurrentThreshold || state.CurrentChestIndex + 1 >= tuning.Count)
        {
            return (tuning[state.CurrentChestIndex], Math.Min(state.CurrentProgress, state.CurrentThreshold), state.CurrentThreshold);
        }

        var next = tuning[state.CurrentChestIndex + 1];
        return (next, Math.Min(state.CurrentProgress - state.CurrentThreshold, next.Goal), next.Goal);
    }

    /// <summary>True if a turn has filled a chest but the player hasn't seen it open, because they left the table or the game was closed.</summary>
    public static bool HasUnseenChest => GameState.Player is { TurnProgressChestState.CurrentRewards.Count: > 0 } player && player.GetFlag(UnseenFlag, 0) != 0;

    /// <summary>Returns true if the last filled chest hasn't been shown to the player yet.</summary>
    internal static bool IsUnseen(Player player) => player.GetFlag(UnseenFlag, 0) == Waits;

    /// <summary>Records that a chest was filled and its rewards were granted.</summary>
    internal static void MarkUnseen(Player player) => player.Flags[UnseenFlag] = Waits;

    /// <summary>
    /// Shows the chest filled by the last turn, if the player hasn't seen it yet. Its rewards were already granted with the turn, as were those of
    /// earlier chests that were never shown.
    /// </summary>
    public static async Task ShowUnseenChest()
    {
        if (!HasUnseenChest || GameState.Player.TurnProgressChestState is not { } state || TurnProgressChestComponent.Tuning.ElementAtOrDefault(state.CurrentChestIndex) is not { ChestType: var type })
        {
            return;
        }

        await SetFlagCommand.Create(UnseenFlag, IsOpening).Enqueue();
        ServiceLocator.Adjust.LogTurnChest(type);
        Stats.Count(StatsAction.turn_chest_opened, (StatsProp.chest_type, type));
        var rewards = state.CurrentRewards.ToList();
        // Don't show the new collection level during a match, because that would lead away from the table. It is shown on the home screen later.
        await new ChestOverlayDialogParameters { ChestType = type, Grants = rewards, ShowsCollectionLevel = LobbyScreenView.Current is not null, Flight = new(rewards) }.Open();
        if (GameState.Player.GetFlag(UnseenFlag, 0) == IsOpening)
        {
            await SetFlagCommand.Create(UnseenFlag, 0).Enqueue();
        }
    }

    /// <summary>Schedules an evening notification if there are chests left to fill today, and morning notifications about new chests.</summary>
    public static void ScheduleLocalNotifications(Player player, DateTime localNow)
    {
        if (!IsFeatureUnlocked)
        {
            return;
        }

        var midnight = localNow.Date;
        if (!IsStateCapped(player, localNow) && midnight.AddHours(LastCallHour) > localNow)
        {
            var (_, progress, threshold) = GetCurrentChest(player, localNow);
            Remind(midnight.AddHours(LastCallHour), "turn_progress_chest_expiry", threshold - progress, isUrgent: true);
        }

        int minutes = GameApp.Current.Random.Next(MorningMinutes + 1);
        for (int day = 1; day <= DaysAhead; day++)
        {
            Remind(midnight.AddDays(day).AddHours(MorningHour).AddMinutes(minutes), "turn_progress_chest_new", TurnProgressChestComponent.Tuning[0].Goal);
        }
    }

    private static void Remind(DateTime localTime, string key, int points, bool isUrgent = false)
    {
        string text = Loc.alize(LocalizationSheet.Notifications, key, "num", StringUtils.FormatNumber(points));
        ServiceLocator.LocalNotifs.ScheduleLocalNotification(GameTime.ToUtc(localTime), text, isUrgent: isUrgent);
    }
}
