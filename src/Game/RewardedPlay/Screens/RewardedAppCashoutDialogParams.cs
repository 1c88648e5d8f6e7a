namespace Studio.Game;

/// <summary>Asks for the dialog in which the balance becomes a gift card. The answer is true once that was tried, however it ended.</summary>
public sealed class RewardedAppCashoutDialogParams : BaseDialogParams<bool>
{
    public required GiftCardChoice Choice { get; init; }
}
