/*
 * Draws the free gem card from the time of the player's last claim, and runs the claim when the
 * card is tapped. Claim gets a payment, by video or skip, and sends it together with the claim
 * command; OnRvClicked then redraws the card, updates the badges and celebrates. The card may be
 * gone by the time the video ends, so its members are reached through Live after the wait.
 */
using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers a few gems for a video, with a cooldown.</summary>
public sealed class ShopFreeGemView : ShopItemViewBase
{
    private const string Source = "shop_free_gem";

    /// <summary>"free" or "cooldown".</summary>
    public StateSwitch FreeGemStateSwitch = null!;
    public TextLabel CooldownTimerLabel = null!;

    /// <summary>True if the cooldown is over.</summary>
    public static bool IsReady => Next <= GameTime.Now;

    /// <summary>
    /// Without an earlier claim this is the earliest possible date, so the gems are ready at once.
    /// </summary>
    private static DateTime Next => GameState.Player.FreeShopGemLastTime?.ToDateTime().AddSeconds(GameState.Player.Tuning.FreeShopGemCooldownSeconds) ?? default;

    public override void Render(ShopViewItem item)
    {
        ViewItem = item;
        FreeGemStateSwitch.State = IsReady ? "free" : "cooldown";
        if (!IsReady)
        {
            Countdown.Begin(CooldownTimerLabel, Next, Refresh);
        }
    }

    public async Task OnRvClicked()
    {
        var given = await Claim();
        // Null means that the cooldown still runs, nothing was paid or the command failed; the
        // redraw shows the current state.
        if (given is null)
        {
            this.Live()?.Refresh();
            return;
        }

        this.Live()?.ViewItem.ContainingDialog?.OnAdLadderInteract();
        Stats.Count(StatsAction.shop_free_gem_claimed, (StatsProp.amount, given[0].GrantAmount.ToString(CultureInfo.InvariantCulture)));
        this.Live()?.Refresh();
        LobbyScreenView.Current?.UpdateTabBadges();
        await IAPCelebrationDialog.Display(given, isSystemDialog: false);
    }

    /// <summary>Checks the cooldown again, because the shop may also be open elsewhere and not have been updated.</summary>
    private static async Task<IList<Grant>?> Claim()
    {
        // During the cooldown no video is started. The payment is disposed when the method ends,
        // after its commands have been sent.
        using var payment = IsReady ? await SpawnRewardedVideo.WatchOrSkip(Source) : null;
        if (payment is null)
        {
            return null;
        }

        // The claim command has to stay first, because its result is read from index 0.
        var result = (await PlayerCommand.EnqueueTogether([ClaimFreeShopGemCommand.Create(), .. payment.Commands]))[0];
        return result.Successful ? result.GenericGrantsCommandResult.Grants : null;
    }
}
