namespace Studio.Game;

public sealed class DuelJourneyFtueDialogParams : BaseDialogParams<bool>
{
    public DuelJourneyFtueDialogParams() => AssetName = "UI/DuelJourney/" + nameof(DuelJourneyFtueDialog);

    public required DuelJourneyLocalComponent.Types.Character Boss { get; init; }
}
