namespace Studio.Game;

/// <summary>Contains the rivals' scores, but doesn't store them, because they are calculated from the time.</summary>
public sealed partial class RaceModeSaveBotScoresCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RaceModeSaveBotScoresCommand>();

    public static PlayerCommand Create(IEnumerable<int> botScores, int playerScore) =>
        new() { RaceModeSaveBotScores = new() { BotScores = { botScores }, PlayerScore = playerScore } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RaceModeSaveBotScores command.");
        RaceModeManager.GetState(player, now);
        return PlayerCommandResult.OK();
    }
}
