/*
 * Carries the event to its dialog. The result starts as true, and EventDetailsDialog does not set
 * it.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="EventDetailsDialog"/>.</summary>
public sealed class EventDetailsDialogParameters : BaseDialogParams<bool>
{
    public EventDetailsDialogParameters()
    {
        Result = true;
    }

    public required EventInstance Event { get; init; }
}
