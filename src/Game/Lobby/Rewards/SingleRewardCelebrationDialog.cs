namespace Studio.Game;

/// <summary>Celebrates one reward. It has no picture yet and closes at once.</summary>
public static class SingleRewardCelebrationDialog
{
    /// <summary>Ends when the player has closed the dialog.</summary>
    public static Task<bool> Display(Grant grant, string message, bool isSystemDialog) => Task.FromResult(true);
}
