namespace Studio.Game;

/// <summary>Asks for the terms of subscriptions.</summary>
public sealed class SubscriptionInformationDialogParams : BaseDialogParams;
