/*
 * Edits the player's record on a developer's request. ProcessDevAction chooses a case by the
 * command's string argument, while the integer arguments and the second string carry the details.
 * Short actions change the player in place, and longer ones go to the private helpers below, which
 * share StatsOf for the statistics and SetBalance for resource amounts. The command's time is read
 * once and handed to whatever needs a time. Cases that break end in a plain OK, and the others
 * return their own result.
 */
namespace Studio.Game;

public sealed partial class AdminManager
{
    private const int SecondsPerTest = 1800;
    /// <summary>
    /// UnlockOldTiles raises the collection level to this value, and leaves a higher level alone.
    /// </summary>
    private const int UnlockedCollectionLevel = 500;
    /// <summary>
    /// The highest SortPriority that UnlockOldTiles accepts, inclusive, and also the value it
    /// stores in the counter.
    /// </summary>
    private const int UnlockedTileSets = 9;

    /// <summary>
    /// Shared by all FreeChest commands, so it must not be changed after creation.
    /// </summary>
    private static readonly Grant _chest = new() { GrantType = GrantType.LootTableGrant, GrantSubjectId = KnownETs.DailyGoalsChest, GrantAmount = 1 };

    /// <summary>Runs the action named in the command. Unknown names are ignored.</summary>
    public Task<PlayerCommandResult> ProcessDevAction(
        Player player, AdminCommand adminCommand, PlayerCommand command, PlayerCommandBatch batch, PlayerCommandExecutionContext context)
    {
        // Its meaning depends on the action: a template id, a season key, an offset, a number of
        // turns or a number of seconds.
        int argument = adminCommand.IntArgument;
        var time = command.CommandTime;
        switch (adminCommand.StringArgument)
        {
            case "AddExpiringSwaps":
                player.GrantExpiringResource(KnownETs.ResourceSwap, 2, time, 300, new GrantContext(GrantContextType.Admin));
                break;
            case "AddGamesPlayed":
                StatsOf(player).GamesPlayed += 5;
                break;
            case "AddTimePlayed":
                StatsOf(player).SecondsPlayed += SecondsPerTest;
                player.SessionSeconds += SecondsPerTest;
                break;
            case "AddTurnsPlayed":
                AddTurnsPlayed(player, time);
                break;
            case "AddWeeklyWins":
                player.DailyLeaderboardState ??= new DailyLeaderboardState();
                player.DailyLeaderboardState.NumWeeklyWins += 5;
                break;
            // The guard makes the case match only if the player has puzzle progress. Otherwise
            // nothing happens and the result is still OK. Offsets add up: 1 sent twice gives 2,
            // and a negative argument goes back.
            case "AdvanceDailyPuzzle" when player.DailyPuzzleProgression is { } puzzles:
                puzzles.AdminDateOffset += argument;
                break;
            case "ClearLeagueSeasonRewards":
                player.LeagueRewards.Remove(argument);
                break;
            case "CompleteWordLevel":
                return Task.FromResult(CompleteWordLevel(player, argument, time));
            case "CreateFakeAdjustId":
                player.RewardedDevFakedAdjustIds[argument] = adminCommand.StringArgument2;
                break;
            case "DailyAvgTurns":
                // The old days must go first, so that the average is exact: argument 7 leaves ten
                // entries of 7, with sum 70 and mean 7.
                player.RecentDaysTurnsPlayed.Clear();
                player.RecentDaysTurnsPlayed.Add(Enumerable.Repeat(argument, 10));
                break;
            case "DuelJourneyBoss":
                GoToDuelJourneyBoss(player);
                break;
            case "FollowTimeBack":
                // The argument is the length of the jump in seconds. With 3600 at 12:00, a new
                // stamp of 14:00 becomes 13:00, and one of 12:30 becomes 12:00 because stamps
                // never move before the current time.
                FutureStamps.MoveBack(player, time, TimeSpan.FromSeconds(argument));
                StoredTimes.Mend(player, time);
                break;
            case "FreeChest":
                // Returns the grants themselves, so the caller learns what was granted.
                return Task.FromResult(PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants([_chest], player, time, new GrantContext(GrantContextType.Admin))));
            case "HardBotMatchCooldown":
                player.GamesSinceHardBotMatch = 10;
                break;
            case "IncrementRewardedProgressiveLtvBar":
                RewardedIncrementProgressiveLtvCommand.DEBUG_IncrementProgressiveLtvBarNearlyFull(player, time);
                break;
            case "LoadTestImages":
                return BulkLoadTestImages(player);
            case "PushBulkNotifToSelf":
                return SendBulkPushNotificationToSelf(player);
            case "PushNotifToSelf":
                return SendTestPushNotificationToPlayer(player, adminCommand.StringArgument2);
            case "ResetDailyBonus":
                player.DailyBonus.Clear();
                break;
            case "ResetFeatureUnlocks":
                FtueUnlockingFeaturesManager.ResetFeatureUnlocks(player);
                break;
            case "SetResource":
                // The first integer is the resource, the second the balance to reach, not an
                // amount to add.
                SetBalance(player, argument, adminCommand.IntArgument2, time);
                break;
            case "SkipFtue":
                SkipFtue(player);
                break;
            case "TestInlineResource":
                TestInlineResource(player, time);
                break;
            case "ToggleLetterCheat":
                // Any value of 1 or more counts as on and becomes 0, and anything lower becomes 1.
                player.SetCounter("letter_cheat", player.GetCounterValue("letter_cheat") < 1 ? 1 : 0);
                break;
            case "UnlockOldTiles":
                UnlockOldTiles(player, time);
                break;
            case "ZeroCoins":
                SetBalance(player, KnownETs.Gems, 0, time);
                break;
        }

        return OK();
    }

    public Task<PlayerCommandResult> BulkLoadTestImages(Player player) => OK();

    public Task<PlayerCommandResult> SendTestPushNotificationToPlayer(Player player, string body)
    {
        _log.Error($"Sending push notification to player {body}");
        return OK();
    }

    public Task<PlayerCommandResult> SendBulkPushNotificationToSelf(Player player)
    {
        _log.Error("Sending bulk push notification to player");
        return OK();
    }

    /// <summary>
    /// Stores the new object on the player at first use, so changes made through the returned
    /// reference are kept.
    /// </summary>
    private static PlayerStatistics StatsOf(Player player) => player.PlayerStats ??= new PlayerStatistics();

    /// <summary>
    /// Reaches the target by granting the difference: with a balance of 30, target 100 grants 70
    /// and target 0 grants -30. Expiring amounts count towards the balance.
    /// </summary>
    private static void SetBalance(Player player, int etid, int target, DateTime time) =>
        player.GrantResource(
            etid,
            target - player.GetResourceValue(etid, time, includeExpiring: true),
            time,
            new GrantContext(GrantContextType.Admin));

    private static void AddTurnsPlayed(Player player, DateTime time)
    {
        const int Turns = 10;
        // Called only for its side effect: PlayerStats exists before the turns are processed.
        StatsOf(player);
        player.TurnsCompleted += Turns;
        // The ad tuning call handles one turn at a time, so it runs once per turn. TurnsCompleted
        // already holds the new total at the first call.
        for (int i = 0; i < Turns; i++)
        {
            MatchPlayerTurnEndCommand.AdTuningTurnPlayed(player, time);
        }
    }

    /// <summary>Does nothing if there is no active duel journey.</summary>
    private static void GoToDuelJourneyBoss(Player player)
    {
        if (ServiceLocator.DuelJourney is not { Journey: { } timed } journey)
        {
            return;
        }

        var state = DuelJourneyManager.GetState(timed.UniqueId, player);
        // Progress is an index from 0, so a journey of 12 levels gets 11, its last level.
        state.Progress = journey.GetLevels(timed).Count - 1;
        state.LivesLeft = 3;
        state.RewardsClaimed = false;
    }

    private static void SkipFtue(Player player)
    {
        // These are additions, so running the action twice counts four matches. Played, won and
        // started rise together to keep the statistics consistent.
        player.FtueMatchesPlayed += 2;
        player.TurnsCompleted += 10;
        var stats = StatsOf(player);
        stats.GamesPlayed += 2;
        stats.GamesWon += 2;
        stats.GamesStarted += 2;
        stats.SecondsPlayed += SecondsPerTest;
    }

    private static void TestInlineResource(Player player, DateTime time)
    {
        _log.Error("Process");
        // A missing template yields NULL_ETID instead of a null reference, and a null result below
        // logs no grants.
        int list = player.GetEntityTemplateByNameThisIsExpensive("e_test_inline_loot_grant")?.EntityTemplateId ?? EntityTemplate.NULL_ETID;
        var result = ServiceLocator.Grants.ProcessGrantList(list, player, time, new GrantContext(GrantContextType.Unknown));
        foreach (var grant in result?.AllGrants ?? [])
        {
            _log.Error($"{player.EntityTemplateManager.GetEntityTemplateName(grant.GrantSubjectId)} x{grant.GrantAmount}");
        }
    }

    /// <summary>Unlocks the tiles of the first sets, and grants the matching collection level.</summary>
    private static void UnlockOldTiles(Player player, DateTime time)
    {
        player.CosmeticsState ??= new CosmeticsState();
        // The pattern also drops templates without a TileSet component. Priority 9 passes and 10
        // does not. The query is lazy and runs during the loop below.
        var tiles = player.GetEntityTemplatesByTag(EntityTag.TileSet, includeAbstract: false)
            .Select(et => et.Components.TileSet)
            .Where(set => set is { SortPriority: <= UnlockedTileSets, IsPremiumSet: false })
            .SelectMany(set => set.TileStyleEtids);
        foreach (int tile in tiles)
        {
            player.CosmeticsState.UnlockTile(tile);
        }

        // Without this check SetBalance would lower a higher level: 620 stays as it is, while 120
        // receives a grant of 380.
        if (player.GetResourceValue(KnownETs.ResourceCollectionLevel, time, includeExpiring: true) < UnlockedCollectionLevel)
        {
            SetBalance(player, KnownETs.ResourceCollectionLevel, UnlockedCollectionLevel, time);
        }

        player.SetCounter("collection_set_unlocked", UnlockedTileSets);
    }
}
