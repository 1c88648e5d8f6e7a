namespace Studio.Game;

/// <summary>Asks for what there is to know about an event of the week.</summary>
public sealed class EventDetailsDialogParameters : BaseDialogParams<bool>
{
    public EventDetailsDialogParameters()
    {
        Result = true;
    }

    public required EventInstance Event { get; init; }
}
