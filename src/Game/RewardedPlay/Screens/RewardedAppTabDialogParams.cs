namespace Studio.Game;

/// <summary>Asks for the tab of rewarded play above the screen that the player is on.</summary>
public sealed class RewardedAppTabDialogParams : BaseDialogParams<bool>;
