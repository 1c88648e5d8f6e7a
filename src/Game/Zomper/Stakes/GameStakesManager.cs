namespace Studio.Game;

/// <summary>The tables at which matches are played for a stake. Tables with stakes are not open yet.</summary>
public sealed class GameStakesManager
{
    private static readonly Logger _log = Logger.For<GameStakesManager>();

    public void Init(Player player) => _log.Info("Tables with stakes are not open yet");
}
