using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's piggy bank: how much is in it, from when on it opens, and what that costs.</summary>
public sealed class PiggyBankDialog : BaseDialog<PiggyBankDialogParams>
{
    private const string SeenFlag = "PiggyBankDialog_Seen";

    /// <summary>"default", or "open" when the bank can be bought.</summary>
    public StateSwitch StateSwitch = null!;

    public TextLabel BodyText = null!;

    /// <summary>Fills from the bottom up.</summary>
    public ProgressBar ProgressBar = null!;

    /// <summary>Stands at the height that the gems reach.</summary>
    public RectTransform CoinAmountContainer = null!;

    /// <summary>Stands at the height from which on the bank opens.</summary>
    public RectTransform PurchaseAmountContainer = null!;

    public TextLabel CoinAmountText = null!;
    public TextLabel FullCoinAmountText = null!;
    public TextLabel PurchaseCoinAmountText = null!;
    public TextLabel IapPriceText = null!;

    public PiggyBankStateSwitch Pig = null!;

    /// <summary>Its clip "burst" ends with the pig in pieces.</summary>
    public ClipPlayer PigAnimator = null!;

    /// <summary>The pieces of each of the banks, and the gems between them.</summary>
    public List<Particles> Shards = [];
    public Particles Gems = null!;

    private Player? _player;

    private static PiggyBankManager Bank => ServiceLocator.PiggyBank;

    /// <summary>The player has never seen the bank.</summary>
    public static bool IsNew => IsThere && GameState.Player.GetFlag(SeenFlag, 0) <= 0;

    /// <summary>The player should hear again that the bank can be opened.</summary>
    public static bool ShouldRemind => IsThere && PiggyBankPurchaseDialog.ShouldShow();

    private static bool IsThere => Bank is { IsUnlocked: true } && Bank.GetComponent() is not null;

    /// <summary>Ends with true when the player has bought the bank, and has seen the next one.</summary>
    /// <param name="source">From where the player came, for the statistics.</param>
    public static async Task<bool> Display(string source)
    {
        var parameters = new PiggyBankDialogParams { Source = source };
        bool isBought = await parameters.Open();
        await parameters.Celebration;
        return isBought;
    }

    /// <summary>The back key does nothing while the store asks for the money, or while the pig bursts.</summary>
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

    /// <summary>The gems are the player's before the pig bursts: whoever ends the game here has them.</summary>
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
                // An earlier payment has come meanwhile.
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

    /// <summary>A payment that was on its way has come: its gems are celebrated when nothing is in the way.</summary>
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
