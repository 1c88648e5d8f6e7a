namespace Studio.Game;

/// <summary>Something that home suggests again and again, such as a game that is free. Players who keep declining are asked less and less often.</summary>
/// <param name="name">Its turns and the times that it was declined are stored under this name.</param>
/// <param name="ask">Returns whether the player accepted.</param>
internal sealed class HomeReminder(string name, Func<bool> isDue, Func<Task<bool>> ask)
{
    /// <summary>After this many refusals in a row it pauses for two days, then for four, and so on.</summary>
    private const int PatientTimes = 3;
    private const int LongestPauseDays = 14;

    private const string KeyStart = "home_declined_";

    private readonly string _key = KeyStart + name;

    /// <summary>True if refusals aren't counted here.</summary>
    public bool HasOwnPace { get; init; }

    /// <inheritdoc cref="Turns.FindLast"/>
    public int LastTurn => Turns.FindLast(_key);

    public bool IsDue => isDue() && !IsResting;

    private int Declined => GameState.Player.GetFlag(_key, 0);

    private bool IsResting =>
        Declined >= PatientTimes && GameState.Player.GetTimeSinceTimer(_key) < Math.Min(LongestPauseDays, Math.Pow(2, Declined - PatientTimes + 1)) * 24 * 3600;

    /// <summary>The player uses the feature: it may remind of itself as often as at first.</summary>
    public static void MarkAccepted(string name)
    {
        if (GameState.Player.GetFlag(KeyStart + name, 0) > 0)
        {
            SetFlagCommand.Create(KeyStart + name, 0).Enqueue().WrapErrors();
        }
    }

    /// <summary>
    /// Returns false if nothing was shown, for example because a service didn't answer. The refusal and the pause are saved while the dialog is still
    /// open, so that players who close the game there aren't asked again at the next start.
    /// </summary>
    public async Task<bool> Show()
    {
        int before = ServiceLocator.UI.DialogsShown;
        var answer = ask();
        if (ServiceLocator.UI.DialogsShown == before)
        {
            await answer;
        }

        if (ServiceLocator.UI.DialogsShown == before)
        {
            return false;
        }

        Turns.End(_key);
        ServiceLocator.FtueUnlockingFeaturesManager.MarkReminded();
        if (!HasOwnPace)
        {
            PlayerCommand.EnqueueTogether(SetFlagCommand.Create(_key, Declined + 1), SetTimerCommand.Create(_key)).WrapErrors();
        }

        if (await answer && !HasOwnPace)
        {
            SetFlagCommand.Create(_key, 0).Enqueue().WrapErrors();
        }

        return true;
    }
}
