/*
 * Shows the win streak's ladder after a win or a loss, and the offers to keep a streak. Ladder
 * writes the player's statistics, opens the ladder dialog above the lobby and waits until it has
 * settled, and PrizeTaken, Kept and Anew continue from there with clicks. Offer and OfferDays open
 * the separate dialogs for matches and for days, and prepare their data inside the callback, just
 * before the dialog opens.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The win streak's ladder, and the dialogs for a lost streak.</summary>
public static class WinStreakScenes
{
    public static Task FirstWin() => Ladder(1, won: true);

    public static Task Won() => Ladder(4, won: true);

    /// <summary>The rung has a prize that can be claimed.</summary>
    public static Task Prize() => Ladder(3, won: true, prize: 3);

    public static Task Chest() => Ladder(7, won: true, prize: 15);

    /// <summary>
    /// Claims the prize, then clicks the box that appears. The first wait leaves time for the
    /// claim's animation, and Touch.Click allows two more seconds before it throws.
    /// </summary>
    public static async Task PrizeTaken()
    {
        await Prize();
        await Touch.Click("ClaimPrizeButton");
        await Touch.Wait(3);
        await Touch.Click("Box");
        await Touch.Wait(3);
    }

    public static Task Lost() => Ladder(5, won: false);

    /// <summary>A match expired while the player was away.</summary>
    public static void LostAway() => SampleGame.OverLobby(() => WinStreakLadderDialog.Display(matchWon: false, 7, [], hasRunOut: true).WrapErrors());

    /// <summary>
    /// Four digits test the width of the number.
    /// </summary>
    public static Task LostLong() => Ladder(1234, won: false);

    public static async Task Kept()
    {
        await Lost();
        await Touch.Click("KeepButton");
        await Touch.Wait(1);
    }

    public static async Task Anew()
    {
        await Lost();
        await Touch.Click("AnewButton");
        await Touch.Wait(2);
    }

    /// <summary>Before the ladder is unlocked.</summary>
    public static void Keep() => Offer(3);

    public static void KeepLonger() => Offer(7);

    public static void KeepLongest() => Offer(23);

    public static void KeepDays() => OfferDays(3);

    public static void KeepOneDay() => OfferDays(1);

    /// <summary>Adds prizes to the daily challenge, which has none in the content: a golden chest every third day.</summary>
    public static void PrepareChallenge(int price) => ET.Get(KnownETs.FeatureDailyChallenge)!.Components.DailyChallenge = new()
    {
        RewardCycle = { new DailyChallengeReward { ChestType = "silver" }, new DailyChallengeReward { ChestType = "silver" }, new DailyChallengeReward { ChestType = "gold" } },
        DailyStreakTuning = new() { Costs = { new KeepStreakCost { MinStreak = 1, CoinCost = price } } },
    };

    private static void OfferDays(int days) => SampleGame.OverLobby(() =>
    {
        // Without this the challenge has no prizes or costs to show, so it comes before the
        // dialog. The price of 15 applies to streaks from one day on.
        PrepareChallenge(15);
        new DailyChallengeKeepStreakDialogParameters { WinStreak = days }.Open().WrapErrors();
    });

    private static void Offer(int streak) => SampleGame.OverLobby(() =>
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 5;
        KeepStreakDialog.Display(streak).WrapErrors();
    });

    private static async Task Ladder(int streak, bool won, int prize = 0)
    {
        var stats = GameState.Player.PlayerStats ??= new();
        (stats.GamesPlayed, stats.CurrentWinStreak, stats.PrevWinStreak) = (20, won ? streak : 0, won ? 0 : streak);
        // The prize is a number of gems. At 0 the list is empty, and the dialog has nothing to
        // hand out.
        Grant[] given = prize > 0 ? [new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = prize }] : [];
        // A streak of 1 leaves the ladder's unlock state alone, so FirstWin doesn't mark the
        // feature as unlocked.
        if (streak > 1)
        {
            FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder);
        }

        SampleGame.OverLobby(() => WinStreakLadderDialog.Display(won, streak, given).WrapErrors());
        await Touch.Wait(2.5);
    }
}
