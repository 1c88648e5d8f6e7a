namespace Studio.Game;

public sealed class DuelJourneyFtueDialogParams : BaseDialogParams<bool>
{
    public required DuelJourneyLocalComponent.Types.Character Boss { get; init; }

    /// <summary>The player has met no boss before.</summary>
    public bool IsFirst { get; init; }
}
