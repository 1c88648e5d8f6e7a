namespace Studio.Game;

/// <summary>
/// Helpers that the commands of word levels share. The commands check everything before changing anything. A missing level is an error; a command
/// that doesn't apply at the moment does nothing and succeeds.
/// </summary>
internal static class WordLevelCommands
{
    /// <summary>The value for a level that isn't a daily puzzle.</summary>
    public const int NoDailyLevel = -1;

    private static readonly Logger _log = Logger.For(typeof(WordLevelCommands));

    public static PlayerCommandResult Skip(string reason)
    {
        _log.Info(reason);
        return PlayerCommandResult.OK();
    }

    /// <summary>Returns the level's template, or null and the error to return.</summary>
    public static EntityTemplate? FindLevel(Player player, int etid, out PlayerCommandResult mistake)
    {
        var level = player.GetEntityTemplateById(etid);
        mistake = PlayerCommandResult.Error(level is null ? $"Couldn't find level entity template {etid}" : $"{etid} was not a level");
        return level?.Components?.WordLevelReference is null ? null : level;
    }
}
