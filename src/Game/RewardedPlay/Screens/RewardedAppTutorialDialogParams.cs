namespace Studio.Game;

/// <summary>Introduces rewarded play.</summary>
public sealed class RewardedAppTutorialDialogParams : BaseDialogParams<bool>
{
    public RewardedAppTutorialDialogParams() => AssetName = "UI/RewardedPlay/" + nameof(RewardedAppTutorialDialog);
}
