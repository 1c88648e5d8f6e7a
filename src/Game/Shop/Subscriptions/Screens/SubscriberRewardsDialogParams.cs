namespace Studio.Game;

/// <summary>Parameters of <see cref="SubscriberRewardsDialog"/>.</summary>
public sealed class SubscriberRewardsDialogParams : BaseDialogParams<bool>;
