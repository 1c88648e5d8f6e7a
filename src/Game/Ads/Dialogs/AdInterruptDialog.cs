/*
 * Runs a short countdown that closes the dialog by itself, unless the player subscribes first.
 * Show picks the layout and the price, and Update counts down. OnSkipWithSubscription sets the
 * result to true only after a successful purchase. The two share _isAtStore, which stops the clock
 * during the purchase.
 */
namespace Studio.Game;

/// <summary>Counts down to an advert, and lets the player skip it by subscribing.</summary>
public sealed class AdInterruptDialog : SellingDialog<DialogParams>
{
    private const float Seconds = 3;

    /// <summary>"no_skip", "skip_with_sub" or "no_skip_reward".</summary>
    public StateSwitch State = null!;
    public TextLabel TimerLabel = null!;
    public TextLabel SubCostLabel = null!;

    private float _timeLeft = Seconds;
    private bool _isAtStore;

    private static EntityTemplate Subscription => ET.Get(KnownETs.IapVipWeekly01)!;

    public static Task<bool> Display() => new DialogParams(nameof(AdInterruptDialog)).Open();

    protected override void Show()
    {
        base.Show();
        // The reward variant takes precedence. Skipping is offered only once the store has loaded,
        // otherwise the plain countdown is shown.
        State.State = GameState.Player.GetExperimentVariant("itt_interrupt_reward", 0) == 1 ? "no_skip_reward"
            : GameState.Player.GetExperimentVariant("itt_interrupt", 0) == 2 && ServiceLocator.IapManager.HasCompletedLoading ? "skip_with_sub"
            : "no_skip";
        SubCostLabel.Text = SubscriptionDialogUtils.GetPriceSentence(Subscription.Components.Iap);
    }

    protected override void Update()
    {
        if (_isAtStore || IsClosed)
        {
            return;
        }

        _timeLeft -= App.Clock.DeltaTime;
        // Rounds up, so 2.1 seconds left shows 3. The lower limit of 0 keeps a long last frame
        // from showing a negative number.
        TimerLabel.Text = StringUtils.FormatNumber((int)MathF.Ceiling(Math.Max(_timeLeft, 0)));
        if (_timeLeft <= 0)
        {
            Close();
        }
    }

    /// <summary>Opens the store. The countdown pauses until the player returns.</summary>
    private async Task OnSkipWithSubscription()
    {
        _isAtStore = true;
        if (await SubscriptionSignupFlow.Subscribe(Subscription, "itt_interrupt"))
        {
            Parameters.Result = true;
            // _isAtStore is still true here, so the countdown can't close this dialog while the
            // next two are shown.
            await SubscriptionCelebrationSplash.Display();
            await SubscriberRewardsDialog.DisplayIfRelevant();
            Close();
        }

        _isAtStore = false;
    }
}
