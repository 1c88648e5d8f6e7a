namespace Studio.Game;

/// <summary>Offers a special pack of Skip-Its when the player has run out of them, and a limited number of times after that.</summary>
public sealed class SkipItsOfferDialog : SellingDialog<SkipItsOfferDialogParams>
{
    public const string CounterKey = "SkipItsOfferDialog_Counter";
    public const string TimerKey = "SkipItsOfferDialog_Timer";

    private const int MostTimes = 4;
    internal static readonly TimeSpan Pause = TimeSpan.FromHours(8);

    public BundleContents Goods = null!;
    public TextLabel PriceLabel = null!;

    public static bool CanShow =>
        SkipIts.IsUnlocked
        && GameState.Player.GetCounterValue(CounterKey) is var times && (times == 0 ? SkipIts.Balance < 1 : times < MostTimes)
        && !(GameState.Player.TryGetTimerDateTime(TimerKey, out var next) && GameTime.Now < next);

    /// <summary>Returns the commands to run when the pack has been paid for, however late that is. They stop further offers of it.</summary>
    public static PlayerCommand[] GetPurchaseCommands(PurchaseOrder order) =>
        order.EntityTemplateId == KnownETs.IapSkipItsOffer ? [SetCounterCommand.Create(CounterKey, MostTimes)] : [];

    public static Task<bool> Display() => new SkipItsOfferDialogParams().Open();

    protected override void Show()
    {
        base.Show();
        var product = ET.Get(KnownETs.IapSkipItsOffer)!.Components.Iap;
        Goods.Show(product.Grants);
        ProductPrice.Show(PriceLabel, product);
        PlayerCommand.EnqueueTogether([SetCounterCommand.IncrementCounter(CounterKey), SetTimerCommand.Create(TimerKey, GameTime.Now + Pause)]).WrapErrors();
    }

    private Task OnPurchaseClicked() => Buy(new(KnownETs.IapSkipItsOffer, "skip_its_offer") { TellsOfCancelling = true });
}
