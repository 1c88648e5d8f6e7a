namespace Studio.Game;

/// <summary>Ends a simulation permanently.</summary>
internal sealed class SimulationPanic
{
    /// <summary>The header of the message. It is also the key of its translations.</summary>
    private const string HeaderKey = "Oops";
    private const string BodyKey = $"An error occurred, please restart {GameConstants.AppDisplayName}.";

    /// <summary>The game that owns this simulation. Kept so that an old simulation can't stop a game that was restarted since.</summary>
    private readonly MainGame _game = MainGame.Instance;

    public bool IsPanicked { get; private set; }

    /// <summary>Asks the player to restart the app, unless the simulation has already ended. The reason is only logged.</summary>
    public void Panic(string reason)
    {
        if (!IsPanicked)
        {
            IsPanicked = true;
            _game.Panic(HeaderKey, BodyKey, reason, PanicSolution.Restart);
        }
    }

    /// <summary>Returns a failure for commands enqueued after the end. Also notifies the player, because nothing is saved any more.</summary>
    public Task<PlayerCommandResult> Refuse()
    {
        const string Reason = "The simulation has ended";
        if (!_game.IsPanicked && !GameState.IsRestarting)
        {
            _game.Panic(HeaderKey, BodyKey, Reason, PanicSolution.Restart);
        }

        return Task.FromResult(PlayerCommandResult.Error(Reason));
    }

    /// <summary>Ends the simulation without notifying the player.</summary>
    public void Stop() => IsPanicked = true;
}
