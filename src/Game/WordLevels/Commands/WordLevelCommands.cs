namespace Studio.Game;

/// <summary>
/// What the commands of word levels share. They look at everything before they change anything. A level that the content lacks is a mistake; what
/// isn't due changes nothing, and succeeds.
/// </summary>
internal static class WordLevelCommands
{
    /// <summary>What commands say of a level that is no daily puzzle.</summary>
    public const int NoDailyLevel = -1;

    private static readonly Logger _log = Logger.For(typeof(WordLevelCommands));

    public static PlayerCommandResult Skip(string reason)
    {
        _log.Info(reason);
        return PlayerCommandResult.OK();
    }

    /// <summary>The level's template; null with the mistake that it is to be answered with.</summary>
    public static EntityTemplate? FindLevel(Player player, int etid, out PlayerCommandResult mistake)
    {
        var level = player.GetEntityTemplateById(etid);
        mistake = PlayerCommandResult.Error(level is null ? $"Couldn't find level entity template {etid}" : $"{etid} was not a level");
        return level?.Components?.WordLevelReference is null ? null : level;
    }
}
