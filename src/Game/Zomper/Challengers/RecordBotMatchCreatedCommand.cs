namespace Studio.Game;

/// <summary>Counts a bot match that the match service has created.</summary>
public sealed partial class RecordBotMatchCreatedCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { RecordBotMatchCreated = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.BotMatchCreateCount++;
        return PlayerCommandResult.OK();
    }
}
