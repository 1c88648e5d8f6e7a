namespace Studio.Game;

/// <summary>Ends a simulation once and for good.</summary>
internal sealed class SimulationPanic
{
    public bool IsPanicked { get; private set; }

    public void Panic(string reason) => Panic("Oops", $"An error occurred, please restart {GameConstants.AppDisplayName}.", reason);

    /// <summary>Asks the player to restart the app, unless the simulation has ended already.</summary>
    public void Panic(string header, string body, string message)
    {
        if (!IsPanicked)
        {
            IsPanicked = true;
            MainGame.Instance.Panic(header, body, message, PanicSolution.Restart);
        }
    }

    /// <summary>What a command gets that comes too late.</summary>
    public static Task<PlayerCommandResult> Refuse() => Task.FromResult(PlayerCommandResult.Error("The simulation has ended"));

    /// <summary>Ends the simulation without a word to the player.</summary>
    public void Stop() => IsPanicked = true;
}
