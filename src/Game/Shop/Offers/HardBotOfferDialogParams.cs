/*
 * Says which match and difficulty to present; unlike the difficulty and match, the result isn't
 * set here.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="HardBotOfferDialog"/>.</summary>
public sealed class HardBotOfferDialogParams : BaseDialogParams<bool>
{
    public HardBotOfferDialogParams()
    {
        IsSystemDialog = true;
    }

    public required bool VeryHard { get; init; }

    public required string MatchId { get; init; }
}
