/*
 * Presets the result to true, so buying and merely closing give the same answer.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="TicketPurchaseDialog"/>.</summary>
public sealed class TicketPurchaseDialogParameters : BaseDialogParams<bool>
{
    public TicketPurchaseDialogParameters()
    {
        Result = true;
    }
}
