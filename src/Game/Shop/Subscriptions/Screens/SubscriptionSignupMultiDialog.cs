/*
 * Shows three plans side by side and buys the one that is selected. Display passes the plans in
 * through the parameters, and Show fills in the prices, the free trial and the banner before it
 * selects the weekly plan. Taps go through Tap to Select, which keeps the highlights and the
 * disclaimer in step with the selected plan. A purchase takes that plan, sets the result and
 * closes the dialog, while the close button leaves the result as it was.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers Premium with a weekly, monthly or annual plan.</summary>
public sealed class SubscriptionSignupMultiDialog : SubscriptionSignupDialog<SubscriptionSignupMultiDialogParams>
{
    public TextLabel BannerTextLabel = null!;
    public SubscriptionGifts Gifts = null!;
    public SceneObject WeeklySelected = null!;
    public SceneObject WeeklyUnselected = null!;
    public SceneObject MonthlySelected = null!;
    public SceneObject MonthlyUnselected = null!;
    public SceneObject AnnualSelected = null!;
    public SceneObject AnnualUnselected = null!;
    public List<TextLabel> WeeklyPrices = [];
    public List<TextLabel> MonthlyPrices = [];
    public List<TextLabel> AnnualPrices = [];
    public List<TextLabel> WeeklyPromoPeriods = [];

    /// <summary>The text key for the free trial of the weekly plan.</summary>
    public string WeeklyPromoPeriodLocKey = "";

    /// <summary>
    /// Null until Show selects a plan. Change it only through Select, or the highlights and terms
    /// will describe a different plan from the one that is bought.
    /// </summary>
    private EntityTemplate _selected = null!;
    private string _traceDescription = "";

    /// <summary>Completes when the dialog closes. Returns true if the player subscribed.</summary>
    public static Task<bool> Display(EntityTemplate weekly, EntityTemplate monthly, EntityTemplate annual, string bannerText) =>
        new SubscriptionSignupMultiDialogParams
        {
            WeeklyEntityTemplate = weekly,
            MonthlyEntityTemplate = monthly,
            AnnualEntityTemplate = annual,
            BannerText = bannerText,
        }.Open();

    protected override void OnCloseClicked()
    {
        Trace.Log("Dismiss Subscription Multi " + _traceDescription);
        Close();
    }

    protected override void Show()
    {
        base.Show();
        var (weekly, monthly, annual) = (Parameters.WeeklyEntityTemplate, Parameters.MonthlyEntityTemplate, Parameters.AnnualEntityTemplate);
        // Kept in a field so that dismissing the dialog logs the same three names as offering it.
        _traceDescription = string.Join(',', new[] { weekly, monthly, annual }.Select(et => ET.GetName(et.EntityTemplateId)));
        Trace.Log("Offered Subscription Multi " + _traceDescription);
        RenderPrices(weekly, WeeklyPrices);
        RenderPrices(monthly, MonthlyPrices);
        RenderPrices(annual, AnnualPrices);
        // Only the weekly plan's trial is shown here. With 7 days, the labels get the number 7 and
        // are visible; with 0, they are emptied and hidden.
        int freeDays = weekly.Components.Iap.NativePromotionDuration;
        string free = freeDays < 1 ? ""
            : Loc.alize(LocalizationSheet.IaplocalizationSheet, WeeklyPromoPeriodLocKey, "days", StringUtils.FormatNumber(freeDays));
        WeeklyPromoPeriods.ForEach(label =>
        {
            label.Text = free;
            // Switches the parent, so that anything else it holds disappears together with the
            // label.
            label.SceneObject.Parent!.SetActive(freeDays >= 1);
        });
        BannerTextLabel.Text = Parameters.BannerText;
        Gifts.Render();
        // Gives the continue button a plan to buy before the player has tapped any.
        Select(weekly);
    }

    private static void RenderPrices(EntityTemplate plan, List<TextLabel> labels) =>
        labels.ForEach(label => label.Text = SubscriptionDialogUtils.GetPromoText(plan.Components.Iap));

    private Task OnWeeklyTapped(bool activate) => Tap(Parameters.WeeklyEntityTemplate, WeeklySelected, activate);

    private Task OnMonthlyTapped(bool activate) => Tap(Parameters.MonthlyEntityTemplate, MonthlySelected, activate);

    private Task OnAnnualTapped(bool activate) => Tap(Parameters.AnnualEntityTemplate, AnnualSelected, activate);

    private Task OnContinueClicked() => SubscribeAndClose(_selected, "subscription_signup_multi");

    /// <summary>
    /// Selects a plan and, if activate is true, buys it at once. The selection must come first,
    /// because the purchase reads the selected plan.
    /// </summary>
    private Task Tap(EntityTemplate plan, SceneObject look, bool activate)
    {
        // Tapping the selected plan again skips the animation, but can still start the purchase.
        if (plan != _selected)
        {
            Select(plan);
            look.Parent!.Transform.PunchScale(0.08f, 0.35f);
        }

        return activate ? OnContinueClicked() : Task.CompletedTask;
    }

    /// <summary>
    /// Updates all three pairs, so that the previous plan loses its highlight, and replaces the
    /// terms, since price, period and trial depend on the plan.
    /// </summary>
    private void Select(EntityTemplate plan)
    {
        _selected = plan;
        Mark(WeeklySelected, WeeklyUnselected, Parameters.WeeklyEntityTemplate);
        Mark(MonthlySelected, MonthlyUnselected, Parameters.MonthlyEntityTemplate);
        Mark(AnnualSelected, AnnualUnselected, Parameters.AnnualEntityTemplate);
        DisclaimerText.Text = SubscriptionDialogUtils.GetDisclaimer(plan.Components.Iap);
    }

    private void Mark(SceneObject selected, SceneObject unselected, EntityTemplate plan)
    {
        selected.SetActive(plan == _selected);
        unselected.SetActive(plan != _selected);
    }
}
