namespace Studio.Game;

/// <summary>The store of the device. It is not connected yet, so nothing can be bought.</summary>
public sealed class AndroidIAPManager : IIAPManager
{
    private static readonly Logger _log = Logger.For<AndroidIAPManager>();

    public void PreInit()
    {
    }

    public Task<bool> Init()
    {
        _log.Info("The store is not connected yet");
        return Task.FromResult(false);
    }
}
