namespace Studio.Game;

/// <summary>Sells a pickaxe for gems, or gives one for a video.</summary>
public sealed class TemplePurchasePickaxeDialog : BaseDialog<TemplePurchasePickaxeDialogParams>
{
    private const string Source = "temple_purchase_pickaxe";

    /// <summary>"enabled", or "disabled" until the next video.</summary>
    public StateSwitch RvStateSwitch = null!;

    /// <summary>"enabled", or "disabled" once the player has bought the maximum.</summary>
    public StateSwitch GemStateSwitch = null!;
    public List<TextLabel> GemCostLabel = [];
    public TextLabel RvCooldownLabel = null!;
    public TextLabel GemsPurchasedLabel = null!;

    /// <summary>Explains what happens to unused pickaxes.</summary>
    public TextLabel EndLabel = null!;

    public static Task<bool> Display() => new TemplePurchasePickaxeDialogParams().Open();

    protected override void Show()
    {
        Countdown.Begin(EndLabel, TempleManager.GetClosing(GameTime.Now), Close, "temple_pickaxes_end");
        Setup();
    }

    private void Setup()
    {
        var state = ServiceLocator.Temple.GetState();
        bool rests = state.RvCooldownTimestamp?.ToDateTime() is { } ready && GameTime.Now < ready;
        RvStateSwitch.State = rests ? "disabled" : "enabled";
        if (rests)
        {
            Countdown.Begin(RvCooldownLabel, state.RvCooldownTimestamp!.ToDateTime(), Setup);
        }

        GemStateSwitch.State = state.PickaxesPurchased < TemplePurchasePickaxeCommand.MostPurchases ? "enabled" : "disabled";
        GemCostLabel.ForEach(label => label.Text = StringUtils.FormatNumber(TempleManager.GetPickaxeCost()));
        GemsPurchasedLabel.Text = string.Create(LocaleUtils.Culture, $"{state.PickaxesPurchased}/{TemplePurchasePickaxeCommand.MostPurchases}");
    }

    /// <param name="rv">True to pay with a video, false for gems.</param>
    private async Task OnPurchaseClicked(bool rv)
    {
        int price = rv ? 0 : TempleManager.GetPickaxeCost();
        if (!await ShopDialog.RequireGems(price, Source))
        {
            return;
        }

        if (await ServiceLocator.Purchases.Alone(() => Buy(rv, price)) is not { } given)
        {
            return;
        }

        if (given.Count > 0)
        {
            TempleManager.LogTempleMoreAxes(accepted: true, rv);
            await WhileOpen(IAPCelebrationDialog.Display(given, isSystemDialog: false));
        }

        Close();
    }

    /// <summary>Returns null if the video wasn't watched to its end.</summary>
    private static async Task<IReadOnlyList<Grant>?> Buy(bool rv, int price) => rv && !await SpawnRewardedVideo.Watch(Source)
        ? null
        : (await TemplePurchasePickaxeCommand.Create(rv, rv ? 0 : KnownETs.Gems, price, 1).Enqueue()).Given;
}
