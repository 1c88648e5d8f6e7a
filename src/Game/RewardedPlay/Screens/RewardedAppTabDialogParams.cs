namespace Studio.Game;

/// <summary>Parameters of <see cref="RewardedAppTabDialog"/>.</summary>
public sealed class RewardedAppTabDialogParams : BaseDialogParams<bool>;
