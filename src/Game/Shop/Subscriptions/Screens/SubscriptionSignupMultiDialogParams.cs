/*
 * Carries the three plans, which callers must set, and a banner text that is empty by default, and
 * marks the offer as a system dialog.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="SubscriptionSignupMultiDialog"/>.</summary>
public sealed class SubscriptionSignupMultiDialogParams : BaseDialogParams<bool>
{
    public SubscriptionSignupMultiDialogParams()
    {
        IsSystemDialog = true;
    }

    public required EntityTemplate WeeklyEntityTemplate { get; init; }

    public required EntityTemplate MonthlyEntityTemplate { get; init; }

    public required EntityTemplate AnnualEntityTemplate { get; init; }

    public string BannerText { get; init; } = "";
}
