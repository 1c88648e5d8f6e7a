namespace Studio.Game;

public sealed class DuelJourneyFtueDialogParams : BaseDialogParams<bool>
{
    public required DuelJourneyLocalComponent.Types.Character Boss { get; init; }
}
