namespace Studio.Game;

/// <summary>Asks for a ladder of videos.</summary>
public sealed class AdLadderDialogParams : BaseDialogParams<bool>
{
    public required int AdLadderEtid { get; init; }
}
