/*
 * Opens chests, result lists and other reward dialogs over the lobby, with grants that Rewards
 * makes up. Scenes that return a task wait for the animation to reach the moment to be shown, and
 * EventChest also clicks the chest open. The others return as soon as the dialog has been
 * requested.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Chests and celebrations that several features use.</summary>
public static class RewardScenes
{
    public static async Task EventChest()
    {
        SampleGame.OverLobby(() => EventChestOverlayDialog.Display("gold", Rewards(3), 1, "daily_leaderboard").WrapErrors());
        // The chest has to have arrived before it can be clicked. EventChestClosed stops after the
        // same wait.
        await Touch.Wait(1.2);
        await Touch.Click("ChestAnimator");
        await Touch.Wait(3);
    }

    /// <summary>The chest before it is opened.</summary>
    public static async Task EventChestClosed()
    {
        SampleGame.OverLobby(() => EventChestOverlayDialog.Display("silver", Rewards(1), 12, "total_score").WrapErrors());
        await Touch.Wait(1.2);
    }

    /// <summary>The results of everything that ended while the player was away.</summary>
    public static Task Results() => ShowResults(4);

    public static Task ResultsOfOne() => ShowResults(1);

    public static Task ManyResults() => ShowResults(10);

    public static Task ResultsWithoutPrize() => ShowResults(2, hasPrizes: false);

    public static Task ChestOpened()
    {
        SampleGame.OverLobby(() => ChestOpenedDialog.Display(Rewards(4)));
        return Touch.Wait(4);
    }

    public static Task ChestWithOne()
    {
        SampleGame.OverLobby(() => ChestOpenedDialog.Display(Rewards(1)));
        return Touch.Wait(4);
    }

    /// <summary>A video opens another chest.</summary>
    public static Task ChestWithAnother()
    {
        // The callback for watching again does nothing, because the scene never starts a video.
        SampleGame.OverLobby(() => ChestOpenedDialog.DisplayWithWatchAgain(Rewards(2), () => { }));
        return Touch.Wait(4);
    }

    public static void GiftOnce() => SampleGame.OverLobby(() => new SingleTimeGrantDialogParams { EntityTemplateId = KnownETs.ResourceSwap, Grants = Rewards(1) }.Open().WrapErrors());

    public static void Cheer() => SampleGame.OverLobby(() => FtueRewardDialog.Display(1).WrapErrors());

    public static void FirstGameOver() => SampleGame.OverLobby(() => FtueSoloCompleteDialog.Display().WrapErrors());

    public static void Treasures() => SampleGame.OverLobby(() =>
    {
        // Each resource gets a later time than the one before, from 100 to 104, so their order is
        // well defined. The dialog is opened after the loop, when all of them count as collected.
        int time = 100;
        foreach (int resource in new[] { KnownETs.Gems, KnownETs.ResourceUndoPowerUp, KnownETs.ResourceReRollPowerUp, KnownETs.ResourceSwap, KnownETs.Xp })
        {
            GameState.Player.CollectibleTimestamps[resource] = time++;
        }

        CollectionSummaryDialog.Display().WrapErrors();
    });

    public static void NoTreasures() => SampleGame.OverLobby(() => CollectionSummaryDialog.Display().WrapErrors());

    /// <summary>
    /// Accepts any count, because the five events repeat through the remainder.
    /// </summary>
    private static Task ShowResults(int count, bool hasPrizes = true)
    {
        (string Icon, string Name)[] events =
            [("points", "DailyLeaderboardType_TotalScore"), ("rocket", "score_event_high_score"), ("crown", "ranking_challenge_name"), ("bullseye", "daily_goals_feature_name"), ("trophy", "play_offs_name")];
        long now = (long)GameTime.Now.ToUnixTime();
        // The remainders mix the cases. Entry 1 has a gold chest, rank 9 and two rewards, and
        // ended just now. Entry 2 has a wooden chest, rank 16 and no reward, and ended a day ago.
        // Entry 3 has rank 0 and one reward. Two neighbouring entries share a day, and hasPrizes
        // set to false empties the grants of all.
        SampleGame.OverLobby(() => EventsOverDialog.Display(
        [
            .. Enumerable.Range(0, count).Select(i => new PaidPrize
            {
                EventIcon = "icons/" + events[i % events.Length].Icon,
                EventName = Loc.alize(events[i % events.Length].Name),
                Chest = i % 3 == 1 ? "gold" : "wood",
                Rank = i % 5 == 3 ? 0 : 7 * i + 2,
                EndedOn = now - (i / 2 * 86_400),
                Grants = { hasPrizes && i % 4 != 2 ? Rewards(i % 3 == 1 ? 2 : 1) : [] },
            }),
        ]).WrapErrors());
        return Touch.Wait(2);
    }

    /// <summary>
    /// Takes the first entries of a fixed list, so a larger count extends a smaller one. There are
    /// four entries, and a higher count still gives four.
    /// </summary>
    private static List<Grant> Rewards(int count) =>
    [
        .. new[] { (KnownETs.Gems, 30), (KnownETs.ResourceUndoPowerUp, 2), (KnownETs.ResourceReRollPowerUp, 1), (KnownETs.ResourceSwap, 3) }.Take(count)
            .Select(reward => new Grant { GrantType = GrantType.ResourceGrant, GrantSubjectId = reward.Item1, GrantAmount = reward.Item2 }),
    ];
}
