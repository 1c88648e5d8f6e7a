namespace Studio.Game;

/// <summary>Introduces rewarded play.</summary>
public sealed class RewardedAppTutorialDialogParams : BaseDialogParams<bool>;
