namespace Studio.Game;

/// <summary>Shows the player's event tickets. Rewards don't fly to this widget.</summary>
public sealed class TicketResourceWidget : ResourceWidget
{
    protected override void Awake() => Init(KnownETs.ResourceEventTicket);
}
