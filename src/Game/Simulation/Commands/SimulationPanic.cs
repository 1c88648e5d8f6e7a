namespace Studio.Game;

/// <summary>Ends a simulation once and for good.</summary>
internal sealed class SimulationPanic
{
    /// <summary>The player reads it in another language where there is one: it is the key of its text.</summary>
    private const string HeaderKey = "Oops";
    private const string BodyKey = $"An error occurred, please restart {GameConstants.AppDisplayName}.";

    public bool IsPanicked { get; private set; }

    /// <summary>Asks the player to restart the app, unless the simulation has ended already. The reason is for the log.</summary>
    public void Panic(string reason)
    {
        if (!IsPanicked)
        {
            IsPanicked = true;
            MainGame.Instance.Panic(HeaderKey, BodyKey, reason, PanicSolution.Restart);
        }
    }

    /// <summary>What a command gets that comes too late.</summary>
    public static Task<PlayerCommandResult> Refuse() => Task.FromResult(PlayerCommandResult.Error("The simulation has ended"));

    /// <summary>Ends the simulation without a word to the player.</summary>
    public void Stop() => IsPanicked = true;
}
