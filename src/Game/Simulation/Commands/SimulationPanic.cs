namespace Studio.Game;

/// <summary>Ends a simulation once and for good.</summary>
internal sealed class SimulationPanic
{
    /// <summary>The player reads it in another language where there is one: it is the key of its text.</summary>
    private const string HeaderKey = "Oops";
    private const string BodyKey = $"An error occurred, please restart {GameConstants.AppDisplayName}.";

    /// <summary>The game that this simulation belongs to: one that has started anew since is none of its business.</summary>
    private readonly MainGame _game = MainGame.Instance;

    public bool IsPanicked { get; private set; }

    /// <summary>Asks the player to restart the app, unless the simulation has ended already. The reason is for the log.</summary>
    public void Panic(string reason)
    {
        if (!IsPanicked)
        {
            IsPanicked = true;
            _game.Panic(HeaderKey, BodyKey, reason, PanicSolution.Restart);
        }
    }

    /// <summary>What a command gets that comes too late. The player has to know that nothing counts any more.</summary>
    public Task<PlayerCommandResult> Refuse()
    {
        const string Reason = "The simulation has ended";
        if (!_game.IsPanicked && !GameState.IsRestarting)
        {
            _game.Panic(HeaderKey, BodyKey, Reason, PanicSolution.Restart);
        }

        return Task.FromResult(PlayerCommandResult.Error(Reason));
    }

    /// <summary>Ends the simulation without a word to the player.</summary>
    public void Stop() => IsPanicked = true;
}
