namespace Studio.Game;

// The steps of a run: entry, matches and end.
public sealed partial class PlayOffsManager
{
    private static long Now => LocalMatch.Now;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    /// <summary>True for the first entry, and then once every few hours.</summary>
    public bool IsFreeEntryAvailable => !GetState().HasEverPlayed || GetTimeUntilFreeEntry() == TimeSpan.Zero;

    /// <summary>The prize of a champion who hasn't returned to claim it.</summary>
    public IEventPrizes Prizes => field ??= new PlayOffsPrize(this);

    public bool CanClaimRewards => IsPrizeDue(GetState());

    /// <summary>True if the player has been away from a run for too long, so that it must be closed.</summary>
    public bool IsForceCloseExpired =>
        GetState() is { Phase: not PlayOffsPhase.PlayOffsIdle, LastStateChangeAt: not 0 } state && Now - FindLastVisit(state) > ForceCloseGraceSeconds;

    /// <summary>True if the run's last match is counted, but the player hasn't seen its end.</summary>
    internal static bool HasEndToShow => GameState.Player.FindUnseenEnd(PlayOffsMatchId) is not null;

    /// <summary>True if there is a match that the player has started and whose end hasn't been seen.</summary>
    private static bool HasMatch => GameState.Player.HasOpenMatch(PlayOffsMatchId);

    internal static bool IsPrizeDue(PlayOffsLocalState state) => state is { CurrentRound: >= TotalRounds, RewardsClaimed: false };

    public int GetEntryCost() => IsFreeEntryAvailable ? 0 : GetTuningComponent()?.PaidEntryCostGems ?? DefaultEntryCost;

    public TimeSpan GetTimeUntilFreeEntry()
    {
        long wait = (GetTuningComponent()?.FreeEntryHours ?? DefaultFreeEntryHours) * 3600L;
        long left = GameState.Player.ClientTimers.TryGetValue(FreeEntryTimerName, out long last) ? last + wait - Now : 0;

        // If the clock was ahead, the player would otherwise have to wait just as much longer.
        return left <= 0 || left > wait ? TimeSpan.Zero : TimeSpan.FromSeconds(left);
    }

    /// <summary>Takes the entry fee and draws the bracket in one batch. Takes nothing if there are no opponents.</summary>
    /// <param name="cost">The price that the player was shown. 0 if it was free.</param>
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

    /// <summary>Loads names and pictures of the bots in the bracket.</summary>
    public async Task LoadBracketBotProfiles()
    {
        if (GetState().BracketBotIds.Count > 0)
        {
            await ServiceLocator.Social.Profiles.LoadPlayerProfiles(GetState().BracketBotIds);
        }
    }

    /// <summary>Makes sure that the round's match exists. Continues a started one, or creates a new one together with the phase.</summary>
    /// <returns>False if there is no match to play.</returns>
    public async Task<bool> BeginPlayOffsMatch()
    {
        // The player must see the end of the last match before the next one replaces it.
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

    /// <summary>Counts the result of the player's match. A draw is a defeat.</summary>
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

    /// <summary>Grants the champion's prize and ends the run.</summary>
    /// <returns>The granted rewards, or null if none were due.</returns>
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

    /// <summary>Shows the champion the rewards for the title.</summary>
    public static async Task Celebrate(IReadOnlyList<Grant> prize)
    {
        if (prize.Count > 0)
        {
            await SingleRewardCelebrationDialog.Display(prize[0], Loc.alize("play_offs_champion"), isSystemDialog: false);
            await KeepPrizeCommand.CreateSeen(eventId: 0).Enqueue();
        }
    }

    /// <summary>Ends the run in any phase. A finished match is counted first, and a champion gets the prize.</summary>
    /// <returns>The champion's prize, or null for all others.</returns>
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

    /// <summary>
    /// Returns when the player was last there. The last turn of a match counts as a visit. For a champion, this is the last turn of the final,
    /// however late the final was counted.
    /// </summary>
    private static long FindLastVisit(PlayOffsLocalState state) =>
        !GameState.Player.LocalMatches.TryGetValue(PlayOffsMatchId, out var match) ? state.LastStateChangeAt
        : state.Phase == PlayOffsPhase.PlayOffsChampion ? Math.Min(state.LastStateChangeAt, match.LastMoveOn)
        : HasMatch ? Math.Max(state.LastStateChangeAt, match.LastMoveOn)
        : state.LastStateChangeAt;

    /// <summary>Returns whether enough bots can be shown. The first call loads their profiles in a single request.</summary>
    private static async Task<bool> KnowsBots()
    {
        if (ServiceLocator.Social is not { Bots.BotPlayerIds: { Count: > 0 } bots } social)
        {
            return false;
        }

        return (await social.Profiles.LoadPlayerProfiles(bots)).Count >= Math.Min(bots.Count, TotalPlayers - 1);
    }
}
