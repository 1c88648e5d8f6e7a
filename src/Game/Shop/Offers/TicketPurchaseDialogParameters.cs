namespace Studio.Game;

/// <summary>Asks for the shelf of event tickets.</summary>
public sealed class TicketPurchaseDialogParameters : BaseDialogParams<bool>
{
    public TicketPurchaseDialogParameters()
    {
        Result = true;
    }
}
