/*
 * Names the asset of the splash and presets its result to true, which the splash itself never
 * changes.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="SubscriptionCelebrationSplash"/>.</summary>
public sealed class SubscriptionCelebrationParams : BaseDialogParams<bool>
{
    public SubscriptionCelebrationParams()
    {
        AssetName = "UI/Subscriptions/" + nameof(SubscriptionCelebrationSplash);
        Result = true;
    }
}
