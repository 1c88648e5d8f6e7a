using Studio.Engine;

namespace Studio.Game;

/// <summary>Confirms the order of a gift card, and shows whether it was sent or still needs approval.</summary>
public sealed class RewardedAppCashoutSuccessDialog : BaseDialog<RewardedAppCashoutSuccessDialogParams>
{
    public TextLabel AmountText = null!;
    public SceneObject Sent = null!;
    public SceneObject RequiresApproval = null!;

    public static Task Display(int usdPennies, bool requiresApproval) =>
        new RewardedAppCashoutSuccessDialogParams { UsdPennies = usdPennies, RequiresApproval = requiresApproval }.Open();

    protected override void Show()
    {
        AmountText.Text = StringUtils.FormatDollars(Parameters.UsdPennies);
        Sent.SetActive(!Parameters.RequiresApproval);
        RequiresApproval.SetActive(Parameters.RequiresApproval);
    }
}
