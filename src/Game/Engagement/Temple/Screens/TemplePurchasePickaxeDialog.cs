/*
 * Offers one pickaxe for gems or for a rewarded video. Show starts the countdown to the temple's
 * closing and calls Setup, which sets both buttons from the temple's state. A click goes through
 * OnPurchaseClicked, which lets one purchase run at a time, to BeginPurchase, which checks the
 * payment, enqueues the command and shows what was given.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>Sells a pickaxe for gems, or gives one for a video.</summary>
public sealed class TemplePurchasePickaxeDialog : BaseDialog<TemplePurchasePickaxeDialogParams>
{
    private const string Source = "temple_purchase_pickaxe";

    /// <summary>"enabled", or "disabled" until the next video.</summary>
    public StateSwitch RvStateSwitch = null!;

    /// <summary>"enabled", or "disabled" when the player has bought as many as there are.</summary>
    public StateSwitch GemStateSwitch = null!;
    public List<TextLabel> GemCostLabel = [];
    public TextLabel RvCooldownLabel = null!;
    public TextLabel GemsPurchasedLabel = null!;

    /// <summary>Tells what happens to pickaxes that are left.</summary>
    public TextLabel EndLabel = null!;
    public ResourceWidget GemWidget = null!;

    private bool _isBuying;

    public static Task<bool> Display() => new TemplePurchasePickaxeDialogParams().Open();

    protected override void Show()
    {
        GemWidget.Init(KnownETs.Coins);
        Countdown.Begin(EndLabel, TempleManager.GetClosing(GameTime.Now), Close, "temple_pickaxes_end");
        Setup();
    }

    private void Setup()
    {
        var state = ServiceLocator.Temple.GetState();
        // Without a timestamp there is no cooldown, and a cooldown that ends exactly now counts as
        // over.
        bool rests = state.RvCooldownTimestamp?.ToDateTime() is { } ready && GameTime.Now < ready;
        RvStateSwitch.State = rests ? "disabled" : "enabled";
        if (rests)
        {
            // Setup is its own callback here, so the video button is enabled again while the
            // dialog stays open.
            Countdown.Begin(RvCooldownLabel, state.RvCooldownTimestamp!.ToDateTime(), Setup);
        }

        GemStateSwitch.State = state.PickaxesPurchased < TemplePurchasePickaxeCommand.MostPurchases ? "enabled" : "disabled";
        GemCostLabel.ForEach(label => label.Text = TempleManager.GetPickaxeCost().ToString("N0", CultureInfo.CurrentCulture));
        GemsPurchasedLabel.Text = string.Create(CultureInfo.CurrentCulture, $"{state.PickaxesPurchased}/{TemplePurchasePickaxeCommand.MostPurchases}");
    }

    /// <param name="rv">For a video; else for gems.</param>
    private async Task OnPurchaseClicked(bool rv)
    {
        // The other button may have been touched at the same time.
        if (_isBuying)
        {
            return;
        }

        _isBuying = true;
        try
        {
            await BeginPurchase(rv);
        }
        finally
        {
            // Runs after early returns and exceptions too; otherwise both buttons would ignore
            // clicks from then on.
            _isBuying = false;
        }
    }

    private async Task BeginPurchase(bool rv)
    {
        int price = TempleManager.GetPickaxeCost();
        if (!rv && GameState.Player.GetCoins(GameTime.Now) < price)
        {
            // The shop is not awaited, so the purchase ends here and the dialog stays open for
            // another try.
            ShopDialog.Display(ShoppingContext.Coins, Source).WrapErrors();
            return;
        }

        if (rv && !await SpawnRewardedVideo.Watch(Source, tryUseSkipIts: false))
        {
            return;
        }

        // A video purchase is sent with no currency and a price of 0; a gem purchase sends the
        // same price that was checked above.
        var result = await TemplePurchasePickaxeCommand.Create(rv, rv ? 0 : KnownETs.Coins, rv ? 0 : price, 1).Enqueue();
        if (result.Given.Count > 0)
        {
            TempleManager.LogTempleMoreAxes(accepted: true, rv);
            await WhileOpen(IAPCelebrationDialog.Display(result.Given, isSystemDialog: false));
        }

        // Reached even when nothing was given, in which case only the log entry and the
        // celebration are skipped.
        Close();
    }
}
