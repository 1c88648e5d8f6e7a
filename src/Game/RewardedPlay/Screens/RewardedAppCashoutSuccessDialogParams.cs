namespace Studio.Game;

/// <summary>Tells of a balance that has become a gift card.</summary>
public sealed class RewardedAppCashoutSuccessDialogParams : BaseDialogParams<bool>
{
    public required int UsdPennies { get; init; }

    /// <summary>The card is not on its way yet.</summary>
    public required bool RequiresApproval { get; init; }
}
