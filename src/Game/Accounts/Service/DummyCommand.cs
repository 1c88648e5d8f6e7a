namespace Studio.Game;

/// <summary>Changes nothing: it makes the simulation run a batch and save what was changed outside of commands.</summary>
public sealed partial class DummyCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { Dummy = new() };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        PlayerCommandResult.OK();
}
