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

    /// <summary>Returns whether something came up: services that don't answer may prevent it.</summary>
    public async Task<bool> Show()
    {
        int before = ServiceLocator.UI.DialogsShown;
        bool isAccepted = await ask();
        if (ServiceLocator.UI.DialogsShown == before)
        {
            return false;
        }

        Turns.End(_key);
        PlayerCommand.EnqueueTogether(SetFlagCommand.Create(_key, isAccepted ? 0 : Declined + 1), SetTimerCommand.Create(_key)).WrapErrors();
        return true;
    }
}
