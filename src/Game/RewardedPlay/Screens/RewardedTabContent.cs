/*
 * Draws the tab from the state held by the rewarded play manager, without keeping a copy of its
 * own. Display hides the gift card panel and renders once; while subscribed, a change of the user
 * data renders everything again. Rendering fills the balance texts, then branches to either the
 * current progress bar or the visible offers. Taps start a refresh or open the gift card panel.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab of rewarded play on the home screen: the balance, either the progress bar or the offers, and the gift cards.</summary>
public sealed class RewardedTabContent : BaseHomeTabContent
{
    public const string TabName = "rewarded";

    public RewardedAppWalletWidget WalletWidget = null!;

    /// <summary>"enabled" if the balance is high enough, otherwise "disabled".</summary>
    public StateSwitch CashOutButtonSwitch = null!;
    public TextLabel MinCashoutText = null!;

    /// <summary>The total value of pending gift card orders.</summary>
    public TextLabel OrderedText = null!;

    public SceneObject ProgressiveLtvContainer = null!;
    public ProgressBar ProgressiveLtvProgressBar = null!;
    public TextLabel ProgressiveLtvProgressBarReward = null!;

    /// <summary>Describes the progress bar. Changes when the last bar is full.</summary>
    public TextLabel ProgressiveLtvTitle = null!;

    /// <inheritdoc cref="ProgressiveLtvTitle"/>
    public TextLabel ProgressiveLtvText = null!;

    public SceneObject OffersContainer = null!;
    public RecyclingList OfferScroller = null!;
    public RewardedTabContentOfferCellView OfferCellTemplate = null!;

    /// <summary>Shown if the list of offers is empty.</summary>
    public SceneObject NoOffers = null!;

    public RewardedAppCashoutPanel CashoutContainer = null!;

    public override int FeatureEtid => KnownETs.FeatureRewardedApp;

    /// <summary>
    /// RewardedUser is the same object as Me, so this check is what lets the rendering code use Me
    /// without testing for null.
    /// </summary>
    public override bool CanOpen => base.CanOpen && GameState.RewardedUser is not null;

    /// <summary>1 if the balance can be cashed out, otherwise 0.</summary>
    public override int News => !IsOpen && GameState.RewardedUser?.USDPenniesBalance >= Rewards.MinCashoutPennies ? 1 : 0;

    private static RewardedPlayManager Rewards => ServiceLocator.RewardedPlay;

    private static RewardedUser Me => Rewards.Me!;

    public override void Display()
    {
        base.Display();
        // Closes the panel first, so the tab opens on its main content even if the gift cards were
        // left open.
        CashoutContainer.Hide();
        Render();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { RewardedTabContentShown = new() });
    }

    public override void Subscribe()
    {
        base.Subscribe();
        Rewards.OnUserDataChanged += OnUserDataChanged;
    }

    /// <summary>
    /// Must mirror Subscribe: a handler left attached would go on rendering a closed tab.
    /// </summary>
    public override void Unsubscribe()
    {
        base.Unsubscribe();
        Rewards.OnUserDataChanged -= OnUserDataChanged;
    }

    /// <summary>The back key first closes the list of gift cards, if it is open.</summary>
    public override bool OnEscapePressed() => CashoutContainer.Hide();

    private void OnUserDataChanged(RewardedUser me) => Render();

    private void Render()
    {
        MinCashoutText.Text = Loc.alize("rewarded_min_cashout", "amount", StringUtils.FormatDollars(Rewards.MinCashoutPennies));
        // Adds up orders not yet sent, in US cents: pending cards of 500 and 1000 beside a sent
        // one of 2000 give 1500. A sum of 0 hides the label.
        int ordered = Me.GiftcardRecords.Where(card => !card.IsSent).Sum(card => card.USDPenniesWithdrawn);
        OrderedText.SceneObject.SetActive(ordered > 0);
        OrderedText.Text = Loc.alize("rewarded_ordered", "amount", StringUtils.FormatDollars(ordered));
        WalletWidget.Init();
        // A balance equal to the minimum is enough, as in News and OnCashoutClicked; keep the
        // three comparisons consistent.
        CashOutButtonSwitch.SafeSetState(Me.USDPenniesBalance < Rewards.MinCashoutPennies ? "disabled" : "enabled");
        // Read once, so that exactly one of the two containers is activated and the same one is
        // filled.
        bool isProgressive = Rewards.IsProgressiveLtv;
        ProgressiveLtvContainer.SetActive(isProgressive);
        OffersContainer.SetActive(!isProgressive);
        if (isProgressive)
        {
            ShowBar();
        }
        else
        {
            ShowOffers();
        }
    }

    private void ShowBar()
    {
        var player = GameState.Player;
        var bars = Rewards.RewardedAppComponent!.ProgressiveLtvBars;
        // An index past the end falls back to the last bar: with 3 bars, index 3 becomes
        // Math.Min(3, 2) = 2.
        var bar = bars[Math.Min(player.RewardedProgressiveLtvBarIndex, bars.Count - 1)];
        bool isSettled = bar.IsSettled(player);
        ProgressiveLtvProgressBar.SetProgressBarFill(bar.GetFill(player));
        ProgressiveLtvProgressBarReward.Text = StringUtils.FormatDollars(bar.RewardUsdPennies);
        ProgressiveLtvTitle.Text = Loc.alize(isSettled ? "rewarded_bar_paid" : "rewarded_bar_title");
        ProgressiveLtvText.Text = Loc.alize(isSettled ? "rewarded_bars_full" : "rewarded_bar_body");
    }

    private void ShowOffers()
    {
        List<RewardedAppOffer> offers = [.. Rewards.Catalog!.Apps.SelectMany(app => app.VisibleOffers)];
        // Compares references, so the cell of the final offer is the one told to hide its
        // connecting line.
        OfferScroller.Show(offers, OfferCellTemplate, (cell, offer) => cell.Setup(offer, offer == offers[^1]));
        NoOffers.SetActive(offers.Count == 0);
        // Reports offers that are neither completed nor already have an end time, since the time
        // limit starts at the first showing. The call isn't awaited, so rendering doesn't wait for
        // it.
        Rewards.TrackNewlyVisibleOffers(offers.Where(offer => !Me.IsCompleted(offer) && Me.EndOf(offer) is null).Select(offer => offer.OfferId)).WrapErrors();
    }

    private async Task OnRefreshClicked()
    {
        // A false result leads to the connection alert. Success draws nothing here; changed data
        // reaches the screen through OnUserDataChanged.
        if (!await LoadingScreen.During(Loc.alize("refreshing_title"), Rewards.RefreshData, Loc.alize("refreshing_body")))
        {
            await AlertDialog.Display(Loc.alize(LocalizationSheet.System, "no_connection_header"), Loc.alize(LocalizationSheet.System, "no_connection_body"));
        }
    }

    private async Task OnCashoutClicked()
    {
        // Tests the balance itself instead of relying on the switch, so a tap below the minimum
        // gets an explanation and isn't counted as a cash-out.
        if (Me.USDPenniesBalance < Rewards.MinCashoutPennies)
        {
            await AlertDialog.Display(
                Loc.alize("rewarded_oops"), Loc.alize("rewarded_too_little", "amount", StringUtils.FormatDollars(Rewards.MinCashoutPennies)));
            return;
        }

        CashoutContainer.Open();
        Stats.Count(StatsAction.gp_cashout_intend, (StatsProp.usd_pennies, Me.USDPenniesBalance));
    }
}
