namespace Studio.Game;

// The actions of the screens.
public sealed partial class PickPrizeManager
{
    /// <summary>Opens the game. Shows the greeting once per run, and sells another run during the cooldown.</summary>
    /// <param name="source">What has opened the game, for analytics.</param>
    public async Task BeginPlay(string source)
    {
        if (IsComplete && !GetState().Cooldown)
        {
            // The app was closed between the last prize and the payment of the pot.
            await EndRun();
        }

        if ((!GetState().Cooldown && PickPrizeLandingDialog.HasSeen) || await PickPrizeLandingDialog.Display())
        {
            Stats.Count(StatsAction.pap_view_ui, (StatsProp.source, source));
            await (ServiceLocator.UI.ActiveScene?.BeginShowScreenAsync(MainScene.PickPrizeViewId, null, immediate: false, back: false, TransitionType.Swipe) ?? Task.CompletedTask);
        }
    }

    /// <summary>Opens the game if the player accepts a dialog's invitation.</summary>
    public async Task Invite(Task<bool> answer, string source)
    {
        if (await answer)
        {
            await BeginPlay(source);
        }
    }

    /// <summary>
    /// Plays the current stage. The first outcome is the player's, and null is a loss. The others are what else could have been won, in any order.
    /// Empty if nothing was played.
    /// </summary>
    public async Task<List<Grant?>> PickNextReward()
    {
        int index = GetState().Stage;
        var stage = Component.Stages[index];
        var showcase = GetJackpotPeekRewards(next: false).GetValueOrDefault(index);
        int tile = GetTileReward(index);
        var result = await PickPrizeCommand.Create(KnownETs.FeaturePickPrize, index).Enqueue();
        return result.PickPrizeResult is { } pick ? GetOutcomes(stage, pick.Reward, showcase, tile) : [];
    }

    /// <summary>Returns false if the player can't pay.</summary>
    public async Task<bool> Retry(int coinCost)
    {
        if (GameState.Player.GetGems(GameTime.Now) < coinCost)
        {
            return false;
        }

        await PickPrizeRetryCommand.Create(KnownETs.FeaturePickPrize, coinCost).Enqueue();
        return !GetState().Lost;
    }

    /// <summary>Returns false if the player can't pay.</summary>
    public async Task<bool> PlayAgain(int ticketCost)
    {
        if (GameState.Player.GetResourceValue(KnownETs.ResourceEventTicket, GameTime.Now, includeExpiring: true) < ticketCost)
        {
            return false;
        }

        await PickPrizePlayAgainCommand.Create(KnownETs.FeaturePickPrize, ticketCost).Enqueue();
        return !GetState().Cooldown;
    }

    /// <summary>Ends the run and shows its rewards.</summary>
    public async Task EndRun()
    {
        HomeReminder.MarkAccepted(HomePrompts.PickPrize);
        var run = GetState();
        var tile = run.Lost ? null : run.Rewards.FirstOrDefault(reward => reward.GrantType == GrantType.TileStyleGrant);
        var properties = new Dictionary<StatsProp, object?> { [StatsProp.level] = run.Stage, [StatsProp.result] = run.Lost ? "lose" : "win" };
        if (tile is not null)
        {
            properties[StatsProp.tile_name] = ET.GetName(tile.GrantSubjectId);
        }

        Stats.Count(StatsAction.pap_exit_game, properties);
        var given = (await PickPrizeExitCommand.Create(KnownETs.FeaturePickPrize).Enqueue()).Given;
        if (given.Count > 0)
        {
            await IAPCelebrationDialog.Display(given, isSystemDialog: false);
        }

        if (tile is not null && !ServiceLocator.UI.SceneCanvas.IsDestroyed && ET.Get(KnownETs.PremiumTileSet)?.Components?.TileSet is { } set)
        {
            await TileEquipDialog.Display(tile.GrantSubjectId, set);
        }
    }

    /// <summary>Schedules a reminder for when the next run is free.</summary>
    public void ScheduleLocalNotifications()
    {
        var run = GetState();
        if (IsUnlocked && run.Cooldown && run.CooldownTimestamp.ToDateTime() is var end && end > GameTime.Now.AddSeconds(LocalNotifManager.MinDelaySeconds))
        {
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(end, Loc.alize(LocalizationSheet.Notifications, "pick_prize_ready"));
        }
    }

    private static List<Grant?> GetOutcomes(PickPrizeStage stage, Grant? prize, Grant? showcase, int tile)
    {
        List<Grant?> others = [];
        if (showcase is not null && !IsEqual(showcase, prize))
        {
            others.Add(showcase);
        }

        if (prize is not null && stage.MaxLoseChance > 0)
        {
            others.Add(null);
        }

        if (tile != 0 && prize?.GrantType != GrantType.TileStyleGrant && showcase?.GrantType != GrantType.TileStyleGrant)
        {
            others.Add(new Grant { GrantType = GrantType.TileStyleGrant, GrantSubjectId = tile, GrantAmount = 1 });
        }

        List<Grant> rest = [.. PrizesOf(stage).Where(other => !IsEqual(other, prize) && !IsEqual(other, showcase))];
        rest.Shuffle();
        others.AddRange(rest.Take(stage.Cards - 1 - others.Count));
        others.Shuffle();
        return [prize, .. others];
    }

    /// <summary>A small amount doesn't count as the jackpot with a large amount of the same thing.</summary>
    private static bool IsEqual(Grant grant, Grant? other) =>
        other is not null && grant.IsSameAs(other) && (grant.GrantAmount == other.GrantAmount || grant.GrantType == GrantType.TileStyleGrant);
}
