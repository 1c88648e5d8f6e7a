/*
 * Presents the current run in one of two ways: a greeting while it is free, or a countdown with
 * two ways to get another run during the cooldown. Tickets and video both go through PlayAgain,
 * which closes the dialog with a true result only once the new run has started. The greeting is
 * remembered by storing the run's seed in a player flag, which BeginPlay reads through HasSeen to
 * decide whether to open the dialog.
 */
namespace Studio.Game;

/// <summary>Greets the player before a run, or sells another one during the cooldown. The result is whether to play.</summary>
public sealed class PickPrizeLandingDialog : BaseDialog<PickPrizeDialogParams>
{
    private const string SeenFlag = nameof(PickPrizeLandingDialog) + "_flag";
    private const string Source = "pick_prize_play_again";

    /// <summary>"play_first", "play", "play_again_rv" and "play_again".</summary>
    public StateSwitch Look = null!;

    public ResourceWidget TicketWidget = null!;
    public TextLabel PlayAgainCostLabel = null!;
    public TextLabel TimerLabel = null!;
    public PickPrizeRewardPath RewardPath = null!;

    /// <summary>True if the greeting was shown in this run.</summary>
    public static bool HasSeen => GameState.Player.GetFlag(SeenFlag, -1) == Game.GetState().Seed;

    public static bool ShouldDisplay => Game.IsUnlocked && !HasSeen;

    private static PickPrizeManager Game => ServiceLocator.PickPrize;

    public static void SetSeen()
    {
        if (!HasSeen)
        {
            // The flag holds a single seed. The next run has an id one higher, so it counts as
            // unseen without any reset.
            SetFlagCommand.Create(SeenFlag, Game.GetState().Seed).Enqueue().WrapErrors();
        }
    }

    public static Task<bool> Display() => new PickPrizeDialogParams(nameof(PickPrizeLandingDialog)).Open();

    protected override void Show()
    {
        // Setup has to read the flag first: -1 selects "play_first", and SetSeen replaces that
        // value with the seed.
        Setup();
        SetSeen();
    }

    private void Setup()
    {
        var run = Game.GetState();
        // During the cooldown the path previews the run that a payment would start: for a run with
        // id 5 it uses seed 6.
        RewardPath.Setup(next: run.Cooldown);
        TicketWidget.SceneObject.SetActive(run.Cooldown);
        if (run.Cooldown)
        {
            TicketWidget.Init(KnownETs.ResourceEventTicket);
            PlayAgainCostLabel.Text = StringUtils.FormatNumber(Game.GetPlayAgainCoinCost());
            // The count is 1 after the free run and grows with each replay, so the video look
            // appears only before the first replay.
            Look.SafeSetState(run.CompletedCount == 1 ? "play_again_rv" : "play_again");
            // When the countdown ends, Setup runs again. GetState then returns a new run without a
            // cooldown, and the dialog turns into the greeting.
            Countdown.Begin(TimerLabel, run.CooldownTimestamp.ToDateTime(), Setup);
        }
        else
        {
            Look.SafeSetState(GameState.Player.GetFlag(SeenFlag, -1) == -1 ? "play_first" : "play");
        }
    }

    private void OnPlayClicked()
    {
        Parameters.Result = true;
        Close();
    }

    private Task OnVideoClicked() => PlayAgain("rv", async () => await SpawnRewardedVideo.Watch(Source) && await Game.PlayAgain(0));

    private async Task OnTicketsClicked()
    {
        // Null, for a payment already in progress, is not equal to false, so it doesn't open the
        // ticket purchase.
        if (await PlayAgain("gems", () => Game.PlayAgain(Game.GetPlayAgainCoinCost())) == false)
        {
            await TicketPurchaseDialog.Display();
        }
    }

    /// <summary>The cooldown may have ended meanwhile, so that the next run is free. Returns null while another payment is in progress.</summary>
    private async Task<bool?> PlayAgain(string type, Func<Task<bool>> pay)
    {
        bool? isPaid = await ServiceLocator.Purchases.Alone<bool?>(async () => await pay());
        if (isPaid == true)
        {
            Stats.Count(StatsAction.pap_play, (StatsProp.type, type));
            OnPlayClicked();
        }

        return isPaid;
    }
}
