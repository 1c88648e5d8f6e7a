namespace Studio.Game;

/// <summary>Hands a subscriber the gifts that are due. It is not shown yet.</summary>
public static class SubscriberRewardsDialog
{
    /// <summary>Ends when the player has closed it, or at once when nothing is due.</summary>
    public static Task DisplayIfRelevant() => Task.CompletedTask;
}
