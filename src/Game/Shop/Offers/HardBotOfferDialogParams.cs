namespace Studio.Game;

/// <summary>Asks whether the player wants help against a hard opponent.</summary>
public sealed class HardBotOfferDialogParams : BaseDialogParams<bool>
{
    public HardBotOfferDialogParams()
    {
        IsSystemDialog = true;
    }

    public required bool VeryHard { get; init; }

    public required string MatchId { get; init; }
}
