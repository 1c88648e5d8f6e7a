namespace Studio.Game;

/// <summary>Parameters of <see cref="RewardedAppTutorialDialog"/>.</summary>
public sealed class RewardedAppTutorialDialogParams : BaseDialogParams<bool>;
