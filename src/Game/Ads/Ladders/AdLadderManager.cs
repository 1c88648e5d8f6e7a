namespace Studio.Game;

/// <summary>The ladders of rewards for watching adverts. Advert ladders do not run yet.</summary>
public sealed class AdLadderManager
{
    private static readonly Logger _log = Logger.For<AdLadderManager>();

    public void Init(Player player) => _log.Info("Advert ladders do not run yet");
}
