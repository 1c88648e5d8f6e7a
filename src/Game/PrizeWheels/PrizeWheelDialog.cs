using Studio.Engine;

namespace Studio.Game;

/// <summary>A prize wheel with one spin, paid for with a video.</summary>
public class PrizeWheelDialog : BaseDialog<PrizeWheelDialogParams>
{
    protected const string Source = "prize_wheel";

    /// <summary>How long the result stays visible.</summary>
    private const double StopSeconds = 1;

    private const string LeftFlag = "prize_wheel_left";

    public PrizeWheel PrizeWheel = null!;

    public SceneObject CloseButton = null!;

    /// <summary>The buttons below the wheel.</summary>
    public SceneObject Buttons = null!;

    /// <summary>Replaces the buttons while the wheel turns.</summary>
    public SceneObject Wish = null!;

    /// <summary>Explains Skip-Its to players who could get them.</summary>
    public SceneObject? SkipItsContent;

    private IReadOnlyList<Grant> _given = [];
    private bool _sawReminder;

    /// <summary>True if a spin was paid for in this dialog.</summary>
    protected bool DidSpin { get => Parameters.Result; set => Parameters.Result = value; }

    /// <summary>True while the player is paying or the wheel turns. Nothing else can start then, and the dialog can't be closed.</summary>
    protected bool IsBusy { get; private set; }

    /// <summary>Shows the wheel for a video. Its prizes depend on the value of the available video. Returns true if it was spun.</summary>
    public static Task<bool> Display(bool isShopPrizeWheel)
    {
        var player = GameState.Player;
        bool isImproved = player.GetExperimentVariant(ExperimentNames.ImprovePrizeWheel, 0) == 1;
        bool isHigh = ServiceLocator.Ads.IsHighCPMRewardedAdSlotReady();
        var parameters = isHigh && player.GetExperimentVariant(ExperimentNames.HighCpmDeluxe, 0) == 1 ? PrizeWheelDialogParams.Deluxe
            : player.GetExperimentVariant(ExperimentNames.RouletteV2, 0) == 1 ? PrizeWheelDialogParams.Infinite
            : new();
        parameters.PrizeWheelEtid = isHigh
            ? isImproved ? KnownETs.PrizeWheelVariantHighCpm : KnownETs.FeaturePrizeWheel
            : isImproved ? KnownETs.PrizeWheelVariantNormal : KnownETs.DefaultPrizeWheel;
        parameters.ShouldShowAbandonWarning = isHigh;
        parameters.IsShopPrizeWheel = isShopPrizeWheel;
        return parameters.Open();
    }

    /// <summary>
    /// Shows the wheel for a video. Players who declined it the last time are sometimes offered the wheel for money instead. Returns true if it was
    /// spun.
    /// </summary>
    public static async Task<bool> BeginDisplay()
    {
        bool isForMoney = IapPrizeWheelDialog.CanShow && GameState.Player.GetFlag(LeftFlag, 0) != 0;
        bool isSpun = await (isForMoney ? IapPrizeWheelDialog.DisplayIap() : Display(isShopPrizeWheel: false));
        await SetFlagCommand.Create(LeftFlag, isSpun || isForMoney ? 0 : 1).Enqueue();
        return isSpun;
    }

    public override void OnEscapePressed() => Leave().WrapErrors();

    protected override void Show()
    {
        PrizeWheel.Drawn = given =>
        {
            _given = given;
            Parameters.Flight.Add(given);
            Wish.SetActive(true);
        };
        PrizeWheel.Setup(Parameters.PrizeWheelEtid);
        SkipItsContent.SafeSetActive(
            Feature.IsUnlocked(KnownETs.FeatureSkipIts) && GameState.Player.GetResourceValue(KnownETs.ResourceSkipIts, GameTime.Now, includeExpiring: true) == 0);
    }

    protected override void BeforeClose()
    {
        if (Parameters.ShouldShowAbandonWarning)
        {
            Stats.Count(
                StatsAction.view_high_cpm_rv,
                (StatsProp.type, "roulette"), (StatsProp.accepted, DidSpin), (StatsProp.could_show_reminder, true), (StatsProp.saw_reminder, _sawReminder));
        }

        string type = Parameters.PrizeWheelEtid switch
        {
            KnownETs.PrizeWheelGameFinished => "game_finished",
            KnownETs.FeaturePrizeWheel => "highcpm",
            _ => "default",
        };
        Stats.Count(StatsAction.view_roulette_popup, (StatsProp.type, type), (StatsProp.accepted, DidSpin));
    }

    protected async Task Leave()
    {
        if (IsBusy)
        {
            return;
        }

        if (Parameters.ShouldShowAbandonWarning && !DidSpin)
        {
            _sawReminder = true;
            if (!await ConfirmDialog.DisplayAsync(
                ConfirmDisposition.Warning, Loc.alize("prize_wheel_abandon_header"), Loc.alize("prize_wheel_abandon_body"),
                Loc.alize("prize_wheel_abandon_close"), Loc.alize("prize_wheel_abandon_cancel"), systemLayer: true))
            {
                return;
            }
        }

        // Another touch may have started a spin while the question was open.
        if (!IsBusy)
        {
            Close();
        }
    }

    protected Task SpinWheel() => Alone(BeginSpinWheel);

    /// <summary>
    /// Returns the commands that start the wheel's cooldown. They are saved together with the draw, so that a crash can't separate the two.
    /// </summary>
    protected virtual PlayerCommand[] GetRest() => Parameters.IsShopPrizeWheel ? [ShopChestCommand.Create(isRv: true, isRoulette: true)] : [];

    protected virtual async Task BeginSpinWheel()
    {
        using var payment = DidSpin ? null : await SpawnRewardedVideo.WatchOrSkip(Source, "wheel_spins", 1);
        if (payment is null)
        {
            return;
        }

        // An external offer can't be granted by the game.
        var offer = PrizeWheel.MegaPrize;
        if (await Turn(() => Draw(offer is null ? GrantContextType.Roulette : null, offer?.Grant, payment)))
        {
            if (offer is not null && ServiceLocator.MegaRewards.GetLoadedRewardsForPlacement(MegaRewardsManager.MegaRewardsPlacementPrizeWheel) is { } offers)
            {
                await WhileOpen(MegaRewardsOfferDialog.Display(offers));
            }

            Close();
        }
    }

    /// <summary>Draws a prize and starts the wheel's cooldown.</summary>
    protected async Task<bool> Draw(GrantContextType? payAs, Grant? force = null, VideoPayment? payment = null)
    {
        using (payment)
        {
            await PlayerCommand.EnqueueTogether([SpinPrizeWheelCommand.Create(Parameters.PrizeWheelEtid, payAs, force), .. GetRest(), .. payment?.Commands ?? []]);
        }

        return DidSpin = true;
    }

    /// <summary>Turns the wheel to the drawn prize and celebrates it. Returns false if nothing was drawn.</summary>
    protected async Task<bool> Turn(Func<Task<bool>> draw)
    {
        _given = [];
        if (await PrizeWheel.Spin(draw) is null)
        {
            return false;
        }

        await Wait(StopSeconds);
        if (_given.Count > 0)
        {
            await WhileOpen(IAPCelebrationDialog.Display(_given, isSystemDialog: true));
        }

        return true;
    }

    /// <summary>Runs one action at a time, with the buttons hidden.</summary>
    protected async Task Alone(Func<Task> action)
    {
        if (IsBusy || IsClosed)
        {
            return;
        }

        SetBusy(true);
        try
        {
            await action();
        }
        finally
        {
            SetBusy(false);
        }
    }

    private void SetBusy(bool isBusy)
    {
        IsBusy = isBusy;
        CloseButton.SafeSetActive(!isBusy && !IsClosed);
        Buttons.SafeSetActive(!isBusy && !IsClosed);
        Wish.SafeSetActive(false);
    }
}
