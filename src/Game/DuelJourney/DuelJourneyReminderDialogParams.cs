namespace Studio.Game;

public sealed class DuelJourneyReminderDialogParams : BaseDialogParams<bool>
{
    public DuelJourneyReminderDialogParams() => AssetName = "UI/DuelJourney/" + nameof(DuelJourneyReminderDialog);

    public required EventInstance Journey { get; init; }
}
