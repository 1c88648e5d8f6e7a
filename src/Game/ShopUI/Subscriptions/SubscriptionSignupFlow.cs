namespace Studio.Game;

/// <summary>The way to a subscription. Subscriptions are not offered yet.</summary>
public static class SubscriptionSignupFlow
{
    private static readonly Logger _log = Logger.For(typeof(SubscriptionSignupFlow));

    /// <summary>Ends with true when the player has subscribed.</summary>
    /// <param name="wasInterstitial">The game asked by itself.</param>
    /// <param name="forceEntityTemplate">The name of the only subscription to offer; null offers all.</param>
    public static Task<bool> Begin(bool wasInterstitial, string? forceEntityTemplate)
    {
        _log.Info("Subscriptions are not offered yet");
        return Task.FromResult(false);
    }
}
