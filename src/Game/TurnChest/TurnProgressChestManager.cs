namespace Studio.Game;

/// <summary>The chests of a day, one after the other, which fill with the points of each turn.</summary>
public static class TurnProgressChestManager
{
    private const string UnseenFlag = "turn_chest_unseen";
    private const int Waits = 1;

    /// <summary>It is open before the player. A turn that is booked meanwhile may fill the next one.</summary>
    private const int IsOpening = 2;

    private const int LastCallHour = 20;
    private const int MorningHour = 9;
    private const int MorningMinutes = 30;
    private const int DaysAhead = 7;

    private static readonly DateTime _firstDay = new(2023, 4, 16);

    public static TurnProgressChestComponent TurnProgressChestComponent =>
        ET.Get(KnownETs.FeatureTurnsProgressChest)?.Components?.TurnProgressChest ?? new();

    public static bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureTurnsProgressChest) && TurnProgressChestComponent.Tuning.Count > 0;

    /// <summary>Counts the days of the player's own calendar.</summary>
    public static int GetCurrentDailyIndex(DateTime localTime) => (localTime - _firstDay).Days;

    /// <summary>What the player has is of another day.</summary>
    public static bool IsStateProgressExpired(Player player, DateTime localTime) =>
        player.TurnProgressChestState is { } state && !IsOfDay(state, GetCurrentDailyIndex(localTime));

    /// <summary>Whether the chests belong to a day. A player who flies west has the day again, but not its chests.</summary>
    public static bool IsOfDay(TurnProgressChestState state, int day) => state.CurrentDayIndex == day || state.CurrentDayIndex == day + 1;

    /// <summary>All chests of the day have been opened, or content has fewer of them since.</summary>
    public static bool IsStateCapped(Player player, DateTime localTime) => CountOpened(player, localTime) == TurnProgressChestComponent.Tuning.Count;

    /// <summary>How many of the day's chests are open.</summary>
    public static int CountOpened(Player player, DateTime localTime) =>
        player.TurnProgressChestState is not { } state || IsStateProgressExpired(player, localTime) ? 0
        : Math.Min(state.CurrentChestIndex + (state.CurrentProgress >= state.CurrentThreshold ? 1 : 0), TurnProgressChestComponent.Tuning.Count);

    /// <summary>The chest that the next turn fills, and how far it is. A turn can have brought more than it takes.</summary>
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

    /// <summary>A turn has filled a chest, and the player has not seen it open: he has left the table at once, or the game has ended.</summary>
    public static bool HasUnseenChest => GameState.Player is { TurnProgressChestState.CurrentRewards.Count: > 0 } player && player.GetFlag(UnseenFlag, 0) != 0;

    /// <summary>The last chest waits for the player to see it open.</summary>
    internal static bool IsUnseen(Player player) => player.GetFlag(UnseenFlag, 0) == Waits;

    /// <summary>Notes that a chest was filled and paid.</summary>
    internal static void MarkUnseen(Player player) => player.Flags[UnseenFlag] = Waits;

    /// <summary>
    /// Opens the chest that the last turn has filled, if the player has not seen that. What it holds was paid with the turn; so was what is
    /// from one before that nobody has seen.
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
        // In a match nothing leads away from the table: the collection tells of its new level at home.
        await new ChestOverlayDialogParameters { ChestType = type, Grants = rewards, ShowsCollectionLevel = LobbyScreenView.Current is not null, Flight = new(rewards) }.Open();
        if (GameState.Player.GetFlag(UnseenFlag, 0) == IsOpening)
        {
            await SetFlagCommand.Create(UnseenFlag, 0).Enqueue();
        }
    }

    /// <summary>Reminds in the evening of a chest that is still open, and in the mornings of the new ones.</summary>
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
