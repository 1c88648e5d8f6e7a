namespace Studio.Game;

public partial class ResourceWidget
{
    private static readonly Logger _clickLog = Logger.For<ResourceWidget>();

    /// <summary>Opens the place where the player can get more.</summary>
    public void OnCurrencyClicked() => _clickLog.Info($"There is no shop for {ResourceEtid} yet");
}
