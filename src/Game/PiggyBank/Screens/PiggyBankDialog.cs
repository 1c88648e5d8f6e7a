using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the contents of the piggy bank, the amount from which it can be opened, and the price.</summary>
public sealed class PiggyBankDialog : BaseDialog<PiggyBankDialogParams>
{
    private const string SeenFlag = "PiggyBankDialog_Seen";

    /// <summary>"default", or "open" if the bank can be bought.</summary>
    public StateSwitch StateSwitch = null!;

    public TextLabel BodyText = null!;

    /// <summary>Fills from bottom to top.</summary>
    public ProgressBar ProgressBar = null!;

    /// <summary>Positioned at the current fill level.</summary>
    public RectTransform CoinAmountContainer = null!;

    /// <summary>Positioned at the level from which the bank can be opened.</summary>
    public RectTransform PurchaseAmountContainer = null!;

    public TextLabel CoinAmountText = null!;
    public TextLabel FullCoinAmountText = null!;
    public TextLabel PurchaseCoinAmountText = null!;
    public TextLabel IapPriceText = null!;

    public PiggyBankStateSwitch Pig = null!;

    /// <summary>Plays the clip "burst", after which the pig is broken.</summary>
    public ClipPlayer PigAnimator = null!;

    /// <summary>The fragments of each type of bank. The gems between them are separate.</summary>
    public List<Particles> Shards = [];
    public Particles Gems = null!;

    private Player? _player;

    private static PiggyBankManager Bank => ServiceLocator.PiggyBank;

    /// <summary>True if the player has never seen the bank.</summary>
    public static bool IsNew => IsThere && GameState.Player.GetFlag(SeenFlag, 0) <= 0;

    /// <summary>True if the player should be reminded that the bank can be opened.</summary>
    public static bool ShouldRemind => IsThere && PiggyBankPurchaseDialog.ShouldShow();

    private static bool IsThere => Bank is { IsUnlocked: true } && Bank.GetComponent() is not null;

    /// <summary>Completes when the dialog closes. Returns true if the player has bought the bank, after the next one was presented.</summary>
    /// <param name="source">Where in the game the dialog was opened, for analytics.</param>
    public static async Task<bool> Display(string source)
    {
        var parameters = new PiggyBankDialogParams { Source = source };
        bool isBought = await parameters.Open();
        await parameters.Celebration;
        return isBought;
    }

    /// <summary>Ignores the back key during the payment and while the pig is bursting.</summary>
    public override void OnEscapePressed()
    {
        if (!ServiceLocator.Purchases.IsBuying && !Pig.IsHeld)
        {
            Close();
        }
    }

    protected override void Show()
    {
        var bank = Bank.GetComponent()!;
        int content = Bank.Content;
        BodyText.Text = Loc.alize(
            Bank.IsFull ? "piggy_bank_full_body" : Bank.CanPurchase ? "piggy_bank_open_body" : "piggybankdialog_bodytext", "amt", StringUtils.FormatNumber(bank.PurchaseAmount));
        StateSwitch.SetState(Bank.CanPurchase ? "open" : "default");
        ProgressBar.Setup(content, bank.FillAmount);
        CoinAmountText.Text = StringUtils.FormatNumber(content);
        FullCoinAmountText.Text = StringUtils.FormatNumber(bank.FillAmount);
        PurchaseCoinAmountText.Text = StringUtils.FormatNumber(bank.PurchaseAmount);
        Raise(CoinAmountContainer, content);
        Raise(PurchaseAmountContainer, bank.PurchaseAmount);
        ProductPrice.Show(IapPriceText, ET.Get(bank.IapEtid)!.Components.Iap);
        Stats.Count(StatsAction.piggy_view_ui, (StatsProp.filled_by, (float)content / bank.FillAmount), (StatsProp.trigger, Parameters.Source));
        if (Bank.CanPurchase)
        {
            Bank.ResetPurchaseReminder().WrapErrors();
        }

        SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
        _player = GameState.Player;
        _player.Subscribe(PiggyBankResetModelEvent.Case, OnReset);

        void Raise(RectTransform mark, int amount) =>
            mark.AnchoredPosition = mark.AnchoredPosition with { Y = ProgressBar.GetProgressBarHeight((float)amount / bank.FillAmount) };
    }

    protected override void BeforeClose() => _player?.Unsubscribe(PiggyBankResetModelEvent.Case, OnReset);

    /// <summary>The gems are granted before the animation starts, so that they aren't lost if the game is closed meanwhile.</summary>
    private async Task OnPurchaseClicked()
    {
        if (Pig.IsHeld)
        {
            return;
        }

        int tier = Bank.GetTier();
        Pig.IsHeld = true;
        IReadOnlyList<Grant>? given = null;
        try
        {
            given = await Bank.Purchase();
        }
        finally
        {
            Pig.IsHeld = given is not null;
        }

        if (given is null)
        {
            if (!Bank.CanPurchase)
            {
                // An earlier payment arrived in the meantime.
                Close();
            }

            return;
        }

        Parameters.Result = true;
        Parameters.Flight.Add(given);
        await Burst(tier);
        Parameters.Celebration = Celebrate(given);
        Close();
    }

    private static async Task Celebrate(IReadOnlyList<Grant> given)
    {
        await IAPCelebrationDialog.Display(given, isSystemDialog: true);
        if (Bank.GetTier() > 1)
        {
            await PiggyBankPurchasedDialog.Display();
        }
    }

    private async Task Burst(int tier)
    {
        StateSwitch.SetState("");
        BodyText.Text = "";
        ServiceLocator.Sound.PlayClip("PiggyBankBurst");
        PigAnimator.Play("burst");
        await Wait(0.9);
        ProgressBar.Value = 0;
        CoinAmountContainer.SafeSetActive(false);
        Shards[tier - 1].Play();
        Gems.Play();
        await Wait(0.9);
    }

    /// <summary>Called when a delayed payment has arrived. Closes the dialog, so that the gems can be celebrated.</summary>
    private void OnReset(ModelEvent evt)
    {
        if (!Pig.IsHeld)
        {
            Close();
        }
    }

    private async Task OnPlayClicked()
    {
        await ServiceLocator.Zomper.BeginPlayAnyMatch("piggy_bank_dialog");
        Close();
    }

    private void OnHelpClicked() => PiggyBankTutorialDialog.Display();
}
