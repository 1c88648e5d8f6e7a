namespace Studio.Game;

/// <summary>The purse of the event tickets. Rewards don't fly to it.</summary>
public sealed class TicketResourceWidget : ResourceWidget
{
    protected override void Awake() => Init(KnownETs.ResourceEventTicket);
}
