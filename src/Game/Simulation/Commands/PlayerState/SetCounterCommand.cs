namespace Studio.Game;

/// <summary>Sets a named counter of the player.</summary>
public sealed partial class SetCounterCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<SetCounterCommand>();

    public static PlayerCommand Create(string counterName, int amount) =>
        new() { SetCounter = new() { Counter = counterName, Amount = amount } };

    /// <summary>
    /// Calculates the new value immediately. If this is called twice before the first command has run, the counter is only incremented once.
    /// </summary>
    public static PlayerCommand Increment(string counterName, int amount) =>
        Create(counterName, GameState.Player.GetCounterValue(counterName) + amount);

    public static PlayerCommand IncrementCounter(string counterName) => Increment(counterName, 1);

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing SetCounter command.");
        player.Counters[Counter] = Amount;
        return PlayerCommandResult.OK();
    }
}
