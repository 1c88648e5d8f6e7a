namespace Studio.Game;

/// <summary>Asks to celebrate a new subscriber.</summary>
public sealed class SubscriptionCelebrationParams : BaseDialogParams<bool>
{
    public SubscriptionCelebrationParams()
    {
        AssetName = "UI/Subscriptions/" + nameof(SubscriptionCelebrationSplash);
        Result = true;
    }
}
