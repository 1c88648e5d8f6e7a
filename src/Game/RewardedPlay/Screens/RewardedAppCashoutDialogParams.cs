namespace Studio.Game;

/// <summary>
/// Parameters of <see cref="RewardedAppCashoutDialog"/>. The result is true if the player has tried to order the card, whether or not it succeeded.
/// </summary>
public sealed class RewardedAppCashoutDialogParams : BaseDialogParams<bool>
{
    public required GiftCardChoice Choice { get; init; }
}
