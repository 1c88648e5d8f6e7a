namespace Studio.Game;

/// <summary>Asks for the list of a subscriber's gifts.</summary>
public sealed class SubscriberRewardsDialogParams : BaseDialogParams<bool>;
