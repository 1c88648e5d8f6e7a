namespace Studio.Game;

/// <summary>What the shop offers. The shop has no offers yet.</summary>
public sealed class ShopManager
{
    private static readonly Logger _log = Logger.For<ShopManager>();

    public void Init() => _log.Info("The shop has no offers yet");
}
