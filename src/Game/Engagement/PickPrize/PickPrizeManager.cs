namespace Studio.Game;

/// <summary>The game of picking a prize. Pick-a-prize is not open yet.</summary>
public sealed class PickPrizeManager
{
    private static readonly Logger _log = Logger.For<PickPrizeManager>();

    public PickPrizeManager() => _log.Info("Pick-a-prize is not open yet");
}
