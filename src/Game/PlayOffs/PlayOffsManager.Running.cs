namespace Studio.Game;

// A run: in, match by match, and out.
public sealed partial class PlayOffsManager
{
    private static long Now => LocalMatch.Now;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    /// <summary>The first one, and then one every few hours.</summary>
    public bool IsFreeEntryAvailable => !GetState().HasEverPlayed || GetTimeUntilFreeEntry() == TimeSpan.Zero;

    /// <summary>The prize of a champion who has not come back for it.</summary>
    public IEventPrizes Prizes => field ??= new PlayOffsPrize(this);

    public bool CanClaimRewards => IsPrizeDue(GetState());

    /// <summary>The player has been away for too long.</summary>
    public bool IsForceCloseExpired =>
        GetState() is { Phase: not PlayOffsPhase.PlayOffsIdle, LastStateChangeAt: not 0 } state && Now - FindLastVisit(state) > ForceCloseGraceSeconds;

    /// <summary>The run's last match is counted, and the player has not seen its end.</summary>
    internal static bool HasEndToShow => GameState.Player.FindUnseenEnd(PlayOffsMatchId) is not null;

    /// <summary>A match that the player has begun, and whose end he has not seen.</summary>
    private static bool HasMatch => GameState.Player.HasOpenMatch(PlayOffsMatchId);

    internal static bool IsPrizeDue(PlayOffsLocalState state) => state is { CurrentRound: >= TotalRounds, RewardsClaimed: false };

    public int GetEntryCost() => IsFreeEntryAvailable ? 0 : GetTuningComponent()?.PaidEntryCostGems ?? DefaultEntryCost;

    public TimeSpan GetTimeUntilFreeEntry()
    {
        long wait = (GetTuningComponent()?.FreeEntryHours ?? DefaultFreeEntryHours) * 3600L;
        long left = GameState.Player.ClientTimers.TryGetValue(FreeEntryTimerName, out long last) ? last + wait - Now : 0;

        // A clock that was ahead would keep the player waiting for as long.
        return left <= 0 || left > wait ? TimeSpan.Zero : TimeSpan.FromSeconds(left);
    }

    /// <summary>Takes the fee and draws the bracket, both or neither. Nobody pays while there are no opponents.</summary>
    /// <param name="cost">What the player was shown; 0 for nothing.</param>
    public async Task<PlayOffsEntry> EnterTournament(int cost)
    {
        if (!await KnowsBots())
        {
            return PlayOffsEntry.NobodyThere;
        }

        if (Gems < cost)
        {
            return PlayOffsEntry.TooExpensive;
        }

        await PlayerCommand.EnqueueTogether(
            cost < 1 ? SetTimerCommand.Create(FreeEntryTimerName) : PlayOffsPayEntryCommand.Create(cost),
            UpdatePlayOffsPhaseCommand.Create(PlayOffsPhase.PlayOffsInitializing));
        Stats.Count(StatsAction.play_offs_enter);
        await LoadBracketBotProfiles();
        return PlayOffsEntry.Entered;
    }

    /// <summary>Loads the names and faces of the bracket's bots.</summary>
    public async Task LoadBracketBotProfiles()
    {
        if (GetState().BracketBotIds.Count > 0)
        {
            await ServiceLocator.Social.Profiles.LoadPlayerProfiles(GetState().BracketBotIds);
        }
    }

    /// <summary>Makes sure that the match of the round is there: the one that was begun, or a new one together with the phase.</summary>
    /// <returns>False when there is none to play.</returns>
    public async Task<bool> BeginPlayOffsMatch()
    {
        // The end of the last one is seen before the next one takes its place.
        if (HasMatch && (GetState().Phase == PlayOffsPhase.PlayOffsInMatch || HasEndToShow))
        {
            return true;
        }

        int round = GetState().CurrentRound;
        int opponent = GetOpponentSlotForRound(round, GetPlayerSlotIndex());
        var profile = GetBotProfileForSlot(opponent);
        var match = await ServiceLocator.Zomper.CreateMatchGameState(PlayOffsMatchId, "", PlayOffsMatchId, GetBotDifficultyEtid(round));
        if (GetState() is not { Phase: PlayOffsPhase.PlayOffsInitializing or PlayOffsPhase.PlayOffsWon or PlayOffsPhase.PlayOffsInMatch })
        {
            return false;
        }

        var results = await PlayerCommand.EnqueueTogether(
            UpdatePlayOffsPhaseCommand.Create(PlayOffsPhase.PlayOffsInMatch),
            CreateLocalMatchCommand.Create(
                PlayOffsMatchId, LocalMatchType.PlayOffs, match, profile?.CannedAvatarIcon ?? "", GetBotNameForSlot(opponent), 0, profile?.PlayerId ?? -1),
            BeginPlayOffsMatchCommand.Create());
        Stats.Count(StatsAction.play_offs_play, (StatsProp.actual_level, round + 1));
        return Array.TrueForAll(results, result => result.Successful);
    }

    /// <summary>Counts the end of the player's match. A draw leads no further.</summary>
    public async Task HandleMatchComplete(bool playerWon, bool draw, int playerScore, int opponentScore)
    {
        if (GetState() is not { Phase: PlayOffsPhase.PlayOffsInMatch, CurrentRound: var round })
        {
            return;
        }

        var next = !playerWon ? PlayOffsPhase.PlayOffsLost : round + 1 < TotalRounds ? PlayOffsPhase.PlayOffsWon : PlayOffsPhase.PlayOffsChampion;
        await PlayerCommand.EnqueueTogether(
            PlayOffsMatchFinishedCommand.Create(playerWon, draw, playerScore, opponentScore),
            UpdatePlayOffsPhaseCommand.Create(next));
        Stats.Count(playerWon ? StatsAction.play_offs_win : StatsAction.play_offs_lose, (StatsProp.actual_level, round + 1));
    }

    /// <summary>Pays the champion, and ends the run.</summary>
    /// <returns>What the player has got; null when nothing was due.</returns>
    public async Task<IReadOnlyList<Grant>?> ClaimRewards()
    {
        if (!CanClaimRewards)
        {
            return null;
        }

        IReadOnlyList<Grant> given = [];
        await UnseenPrizes.Pay(
            new() { EventIcon = "icons/trophy", EventName = Loc.alize("play_offs_name"), Chest = "royal", EndedOn = GetState()!.LastStateChangeAt },
            async () => given = (await PlayerCommand.EnqueueTogether(ClaimPlayOffsRewardsCommand.Create([CreatePrize()]), ResetPlayOffsStateCommand.Create()))[0].Given);
        Stats.Count(StatsAction.play_offs_champion);
        return given;
    }

    /// <summary>Shows the champion what the title has brought.</summary>
    public static async Task Celebrate(IReadOnlyList<Grant> prize)
    {
        if (prize.Count > 0)
        {
            await SingleRewardCelebrationDialog.Display(prize[0], Loc.alize("play_offs_champion"), isSystemDialog: false);
            await KeepPrizeCommand.CreateSeen(eventId: 0).Enqueue();
        }
    }

    /// <summary>
    /// Ends the run, wherever it stands. A match that is over is counted first, and whoever has won the title gets the prize.
    /// </summary>
    /// <returns>The champion's prize; null for everybody else.</returns>
    public async Task<IReadOnlyList<Grant>?> CloseRun()
    {
        await ServiceLocator.Zomper.CountIfOver(PlayOffsMatchId);
        if (CanClaimRewards)
        {
            return await ClaimRewards();
        }

        await ResetPlayOffsStateCommand.Create().Enqueue();
        return null;
    }

    public void ScheduleLocalNotifs()
    {
        if (IsUnlocked && GetState().HasEverPlayed && GetTimeUntilFreeEntry() is { TotalSeconds: > LocalNotifManager.MinDelaySeconds } wait)
        {
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(
                GameTime.Now + wait,
                Loc.alize(LocalizationSheet.Notifications, "play_offs_free_entry"),
                Loc.alize(LocalizationSheet.Notifications, "play_offs_free_entry_title"),
                statsId: "play_offs");
        }
    }

    internal Grant CreatePrize() => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = ChampionReward };

    /// <summary>Whoever is in a match was there at its last turn. So was the champion, however late the final was counted.</summary>
    private static long FindLastVisit(PlayOffsLocalState state) =>
        !GameState.Player.LocalMatches.TryGetValue(PlayOffsMatchId, out var match) ? state.LastStateChangeAt
        : state.Phase == PlayOffsPhase.PlayOffsChampion ? Math.Min(state.LastStateChangeAt, match.LastMoveOn)
        : HasMatch ? Math.Max(state.LastStateChangeAt, match.LastMoveOn)
        : state.LastStateChangeAt;

    /// <summary>Whether enough bots can be shown. Their profiles come at once, and only the first time.</summary>
    private static async Task<bool> KnowsBots()
    {
        if (ServiceLocator.Social is not { Bots.BotPlayerIds: { Count: > 0 } bots } social)
        {
            return false;
        }

        return (await social.Profiles.LoadPlayerProfiles(bots)).Count >= Math.Min(bots.Count, TotalPlayers - 1);
    }
}
