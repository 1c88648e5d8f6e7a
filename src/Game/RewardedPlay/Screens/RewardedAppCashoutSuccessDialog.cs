using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells whether the player's gift card is on its way, or still waits.</summary>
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
