namespace Studio.Game;

/// <summary>Asks for the way into a round. True when the player has begun one.</summary>
public sealed class RaceModeStartDialogParams : BaseDialogParams<bool>
{
    public RaceModeStartDialogParams() => AssetName = "UI/RaceMode/" + nameof(RaceModeStartDialog);
}
