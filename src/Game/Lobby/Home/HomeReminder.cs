namespace Studio.Game;

/// <summary>
/// Something that the home screen suggests repeatedly, such as a free game. Players who keep declining are reminded less and less often.
/// </summary>
/// <param name="name">The name under which its last turn and the number of refusals are stored.</param>
/// <param name="ask">Shows the reminder, and returns whether the player accepted.</param>
internal sealed class HomeReminder(string name, Func<bool> isDue, Func<Task<bool>> ask)
{
    /// <summary>After this many refusals in a row, the reminder pauses for two days, then for four, and so on.</summary>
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

    /// <summary>Resets the refusals, because the player uses the feature.</summary>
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

        if (await answer)
        {
            MarkAccepted(name);
        }

        return true;
    }
}
