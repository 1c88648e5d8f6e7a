namespace Studio.Game;

/// <summary>Changes nothing. It makes the simulation run a batch, and so saves changes that were made outside of commands.</summary>
public sealed partial class DummyCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { Dummy = new() };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        PlayerCommandResult.OK();
}
