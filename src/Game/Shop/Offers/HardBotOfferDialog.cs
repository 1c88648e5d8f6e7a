/*
 * Presents one offer of help against a hard bot and takes payment in one of three ways. At match
 * start, a static method checks the conditions, records the prompt and opens the dialog. Showing
 * it fetches the offer into a field that the button handlers and the closing code share. Gems and
 * video go through a common claim and celebration, while real money uses the inherited purchase.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Introduces a hard opponent, and offers help for money, gems or a video.</summary>
public sealed class HardBotOfferDialog : SellingDialog<HardBotOfferDialogParams>
{
    private const string Source = "hard_bot_offer";

    public PlayerProfileWidget ProfileWidget = null!;

    /// <summary>"hard" or "veryhard".</summary>
    public StateSwitch VeryHardSwitch = null!;

    /// <summary>The payment method: "iap", "gem" or "rv".</summary>
    public StateSwitch ButtonSwitch = null!;
    public BundleContents Goods = null!;
    public TextLabel IAPPurchaseLabel = null!;
    public TextLabel GemCostLabel = null!;
    public TextLabel GemOriginalCostLabel = null!;
    public TextLabel GemDiscountLabel = null!;
    public SceneObject GemOriginalContainer = null!;

    /// <summary>
    /// Fetched anew each time the dialog is shown, and null if there was no offer. The button
    /// handlers rely on it being set.
    /// </summary>
    private HardBotOffer? _offer;

    /// <summary>Completes when the dialog closes, or immediately if there is no offer. Returns true if the player accepted the offer.</summary>
    public static Task<bool> Display(bool veryHard, string matchId) => new HardBotOfferDialogParams { VeryHard = veryHard, MatchId = matchId }.Open();

    /// <summary>Offers help before the first turn against a hard bot, unless a prompt was shown too recently.</summary>
    /// <returns>True if the offer was shown.</returns>
    public static async Task<bool> TryDisplayAtMatchStart(Match match)
    {
        int bot = match.DeserializedGameState!.BotDifficultyEtid;
        var hardBots = ServiceLocator.FeatureHardBotManager;
        // All conditions must hold before anything is recorded, so a refused prompt neither starts
        // the cooldown nor counts as viewed.
        if (!hardBots.IsFeatureUnlocked() || !FeatureHardBotManager.IsHard(bot) || hardBots.GetOffer() is null
            || InterstitialPlanner.IsCoolingDown || !AdTuningComponent.ShouldShow(KnownETs.FeatureHardBot).ShouldShow)
        {
            return false;
        }

        InterstitialPlanner.MarkPrompted();
        await RecordForcedInterstitialViewedCommand.Create(Source, KnownETs.FeatureHardBot).Enqueue();
        // The dialog's own result is dropped: the caller gets true even if the player declines,
        // because it only learns that a prompt was shown.
        await Display(bot == KnownETs.VeryHardBotDifficulty, match.UniqueId);
        return true;
    }

    protected override void Show()
    {
        _offer = ServiceLocator.FeatureHardBotManager.GetOffer();
        // Leaves before the base class sets anything up. The field stays null, which also keeps
        // the closing code from counting a view.
        if (_offer is null)
        {
            Close();
            return;
        }

        base.Show();
        ProfileWidget.SetupAsOpponent(Parameters.MatchId);
        VeryHardSwitch.State = Parameters.VeryHard ? "veryhard" : "hard";
        GemOriginalContainer.SetActive(_offer.OfferType == HardBotOfferType.Gems);
        // A money offer takes its contents and price from the store product, while the other types
        // carry their grants themselves.
        if (_offer.OfferType == HardBotOfferType.Iap)
        {
            var product = ET.Get(_offer.IapEtid)!.Components.Iap;
            Goods.Show(product.Grants);
            ProductPrice.Show(IAPPurchaseLabel, product);
        }
        else
        {
            Goods.Show(_offer.Grants);
        }

        ShowPayment(_offer);
        ServiceLocator.Sound.PlayClip("LTODialogPrompt");
    }

    protected override void BeforeClose()
    {
        base.BeforeClose();
        if (_offer is not null)
        {
            // Runs for accepted and declined offers alike; the result tells them apart. The
            // counter restarts at 0 in both cases.
            Stats.Count(StatsAction.hard_labeled_view_offer, (StatsProp.type, NameOf(_offer.OfferType)), (StatsProp.accepted, Parameters.Result));
            SetCounterCommand.Create(Source, 0).Enqueue().WrapErrors();
        }
    }

    private void ShowPayment(HardBotOffer offer)
    {
        ButtonSwitch.State = offer.OfferType switch
        {
            HardBotOfferType.Iap => "iap",
            HardBotOfferType.Gems => "gem",
            _ => "rv",
        };
        if (offer.OfferType == HardBotOfferType.Gems)
        {
            GemCostLabel.Text = StringUtils.FormatNumber(offer.GemPrice);
            GemOriginalCostLabel.Text = StringUtils.FormatNumber(offer.GemOriginalPrice);
            GemDiscountLabel.Text = Loc.alize(LocalizationSheet.Shop, offer.GemDiscountLoc);
        }
    }

    private Task OnIapPurchaseClicked() => Buy(new(_offer!.IapEtid, Source));

    private async Task OnGemsPurchaseClicked()
    {
        // Without enough gems nothing is claimed and the dialog stays open.
        if (!await ShopDialog.RequireGems(_offer!.GemPrice, Source))
        {
            return;
        }

        await Take(await ServiceLocator.Purchases.Alone(() => Claim(_offer)));
    }

    private async Task OnRvClicked()
    {
        // A null payment skips the claim. Otherwise the payment is held until the celebration has
        // ended, as it is disposed when the method returns.
        using var payment = await SpawnRewardedVideo.WatchOrSkip(Source);
        await Take(payment is null ? null : await Claim(_offer!, payment.Commands));
    }

    /// <summary>Celebrates the received grants and closes the dialog. Keeps it open if there are none.</summary>
    private async Task Take(IList<Grant>? given)
    {
        // The result must be set before closing, since the closing code reports it.
        if (given is not null)
        {
            Parameters.Result = true;
            await ShopDialog.AwaitCelebrateGrants(given);
            Close();
        }
    }

    private static async Task<IList<Grant>?> Claim(HardBotOffer offer, params PlayerCommand[] payment)
    {
        // The claim goes first in the batch, so index 0 is its result, whatever payment commands
        // follow. A failed claim gives null, which keeps the dialog open.
        var result = (await PlayerCommand.EnqueueTogether([ClaimHardBotOfferCommand.Create(offer), .. payment]))[0];
        return result.Successful ? result.GenericGrantsCommandResult.Grants : null;
    }

    /// <summary>
    /// These names are for analytics and differ from the button states: Gems gives "gems" here but
    /// "gem" there.
    /// </summary>
    private static string NameOf(HardBotOfferType type) => type.ToString().ToLowerInvariant();
}
