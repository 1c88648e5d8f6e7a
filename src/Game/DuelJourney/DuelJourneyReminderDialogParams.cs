/*
 * Hands the reminder dialog its journey, which must be set at creation.
 */
namespace Studio.Game;

public sealed class DuelJourneyReminderDialogParams : BaseDialogParams<bool>
{
    public required EventInstance Journey { get; init; }
}
