namespace Studio.Game;

/// <summary>All lives are lost: the player takes new ones for gems or a video, or begins at the bottom again.</summary>
public sealed class DuelJourneyOutOfLivesDialog : BaseDialog<DuelJourneyOutOfLivesDialogParams>
{
    private const string Source = "duel_journey_out_of_lives";

    public ResourceWidget Gems = null!;
    public DuelJourneyHearts Hearts = null!;
    public TextLabel CostLabel = null!;

    /// <summary>"gems" or "video".</summary>
    public StateSwitch Offer = null!;

    /// <summary>Two buttons can be tapped at once: the first one counts.</summary>
    private bool _hasChosen;

    private static DuelJourneyManager Manager => ServiceLocator.DuelJourney;

    /// <returns>True when the player goes on with new lives.</returns>
    public static Task<bool> Display() => new DuelJourneyOutOfLivesDialogParams().Open();

    protected override void Show()
    {
        Gems.Init(KnownETs.Coins);
        Hearts.Show(0, Manager.State.LivesTotal);
        CostLabel.Text = StringUtils.FormatNumber(Manager.ReviveCost);
        Offer.State = ServiceLocator.Ads.IsRewardedVideoAvailable() && GameState.Player.GetTotalLifetimeSpendCents() < 1 ? "video" : "gems";
    }

    private async Task OnVideoClicked()
    {
        if (await SpawnRewardedVideo.Watch(Source))
        {
            await Revive(0);
        }
    }

    private async Task OnGemsClicked()
    {
        int cost = Manager.ReviveCost;
        if (await ShopDialog.RequireGems(cost, "dj_out_of_lives"))
        {
            await Revive(cost);
        }
    }

    private async Task OnRestartClicked()
    {
        if (_hasChosen)
        {
            return;
        }

        _hasChosen = true;
        await ResetDuelJourneyStateCommand.Create(Manager.State.EventId).Enqueue();
        Manager.LogRevive(accepted: false);
        Close();
    }

    /// <summary>The fee and the lives are one step.</summary>
    private async Task Revive(int cost)
    {
        if (_hasChosen)
        {
            return;
        }

        _hasChosen = true;
        var revive = DuelJourneyReviveCommand.Create(Manager.State.EventId);
        await (cost > 0 ? PlayerCommand.EnqueueTogether(GrantResourceCommand.Create(KnownETs.Coins, -cost, Source, null), revive) : PlayerCommand.EnqueueTogether(revive));
        Parameters.Result = true;
        Manager.LogRevive(accepted: true);
        Close();
    }
}
