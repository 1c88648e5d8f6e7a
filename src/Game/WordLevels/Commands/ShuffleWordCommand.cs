namespace Studio.Game;

/// <summary>Notes that the player has shuffled the letters of a word level. Their order isn't stored.</summary>
public sealed partial class ShuffleWordCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ShuffleWordCommand>();

    public static PlayerCommand Create(long levelId, LevelType levelType) => new() { ShuffleWord = new() { LevelEntityId = levelId, LevelType = levelType } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Executing shuffle word command {LevelEntityId}");
        return PlayerCommandResult.OK();
    }
}
