namespace Studio.Game;

public sealed class DuelJourneyFtueDialogParams : BaseDialogParams<bool>
{
    public required DuelJourneyLocalComponent.Types.Character Boss { get; init; }

    /// <summary>Whether this is the first boss that the player meets.</summary>
    public bool IsFirst { get; init; }
}
