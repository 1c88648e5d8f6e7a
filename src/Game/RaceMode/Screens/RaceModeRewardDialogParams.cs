namespace Studio.Game;

/// <summary>Asks what the round pays.</summary>
public sealed class RaceModeRewardDialogParams : BaseDialogParams<bool>
{
    public RaceModeRewardDialogParams() => AssetName = "UI/RaceMode/" + nameof(RaceModeRewardDialog);
}
