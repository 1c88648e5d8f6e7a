namespace Studio.Game;

/// <summary>Shown when the player has lost all lives. They can get new ones for gems or a video, or start again from the bottom.</summary>
public sealed class DuelJourneyOutOfLivesDialog : BaseDialog<DuelJourneyOutOfLivesDialogParams>
{
    private const string Source = "duel_journey_out_of_lives";

    public DuelJourneyHearts Hearts = null!;
    public TextLabel CostLabel = null!;

    /// <summary>"gems" or "video".</summary>
    public StateSwitch Offer = null!;

    private bool _hasChosen;

    private static DuelJourneyManager Manager => ServiceLocator.DuelJourney;

    /// <returns>True if the player continues with new lives.</returns>
    public static Task<bool> Display() => new DuelJourneyOutOfLivesDialogParams().Open();

    protected override void Show()
    {
        Hearts.Show(0, Manager.State.LivesTotal);
        CostLabel.Text = StringUtils.FormatNumber(Manager.ReviveCost);
        Offer.State = SpawnRewardedVideo.CanWatchOrSkip && GameState.Player.GetTotalLifetimeSpendCents() < 1 ? "video" : "gems";
    }

    private async Task OnVideoClicked()
    {
        using var payment = await SpawnRewardedVideo.WatchOrSkip(Source);
        if (payment is not null)
        {
            await Revive(payment.Commands);
        }
    }

    private async Task OnGemsClicked()
    {
        int cost = Manager.ReviveCost;
        if (await ShopDialog.RequireGems(cost, "dj_out_of_lives"))
        {
            await Revive(GrantResourceCommand.Create(KnownETs.Gems, -cost, Source, null));
        }
    }

    private async Task OnRestartClicked()
    {
        if (!Choose())
        {
            return;
        }

        await ResetDuelJourneyStateCommand.Create(Manager.State.EventId).Enqueue();
        Manager.LogRevive(accepted: false);
        Close();
    }

    /// <summary>Returns false if the player has already tapped another button, or if the journey has ended in the meantime.</summary>
    private bool Choose()
    {
        if (_hasChosen)
        {
            return false;
        }

        _hasChosen = true;
        if (Manager.Phase == DuelJourneyPhase.OutOfLives)
        {
            return true;
        }

        Close();
        return false;
    }

    /// <summary>The payment and the new lives are saved together.</summary>
    private async Task Revive(params PlayerCommand[] payment)
    {
        if (!Choose())
        {
            return;
        }

        await PlayerCommand.EnqueueTogether([.. payment, DuelJourneyReviveCommand.Create(Manager.State.EventId)]);
        Parameters.Result = true;
        Manager.LogRevive(accepted: true);
        Close();
    }
}
