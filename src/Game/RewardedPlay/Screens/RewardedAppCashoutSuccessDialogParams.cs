namespace Studio.Game;

/// <summary>Parameters of <see cref="RewardedAppCashoutSuccessDialog"/>.</summary>
public sealed class RewardedAppCashoutSuccessDialogParams : BaseDialogParams<bool>
{
    public required int UsdPennies { get; init; }

    /// <summary>True if the card hasn't been sent yet.</summary>
    public required bool RequiresApproval { get; init; }
}
