namespace Studio.Game;

/// <summary>Sets a named flag of the player.</summary>
public sealed partial class SetFlagCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<SetFlagCommand>();

    public static PlayerCommand Create(string flagName, int value) =>
        new() { SetFlag = new() { FlagName = flagName, FlagValue = value } };

    /// <summary>
    /// Calculates the new value immediately. If this is called twice before the first command has run, the flag is only incremented once.
    /// </summary>
    public static PlayerCommand CreateIncrement(Player player, string flagName, int amount) =>
        Create(flagName, player.GetFlag(flagName, 0) + amount);

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Processing set player flag command {FlagName} {FlagValue}");
        player.Flags[FlagName] = FlagValue;
        return PlayerCommandResult.OK();
    }
}
