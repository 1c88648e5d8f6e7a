namespace Studio.Game;

/// <summary>Parameters of <see cref="SubscriptionInformationDialog"/>.</summary>
public sealed class SubscriptionInformationDialogParams : BaseDialogParams;
