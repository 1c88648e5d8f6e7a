namespace Studio.Game;

/// <summary>Removes finished bot matches from the list. The rewards of matches whose end the player hasn't seen aren't lost.</summary>
public sealed partial class ClearLocalBotMatchesCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ClearLocalBotMatchesCommand>();

    public static PlayerCommand Create() => new() { ClearLocalBotMatches = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ClearLocalBotMatches command.");
        var finished = player.LocalMatches.Values.Where(m => m is { LocalMatchType: LocalMatchType.Bot, Status: Match.MatchStatus_Complete } && LobbyScrollerView.IsComplete(m.ToMatch()));
        foreach (var match in finished.ToList())
        {
            player.ForgetMatch(match.UniqueId);
        }

        return PlayerCommandResult.OK();
    }
}
