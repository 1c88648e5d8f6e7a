namespace Studio.Game;

/// <summary>Makes the device vibrate, if the player has enabled it.</summary>
public sealed class HapticsManager
{
    private static readonly Logger _log = Logger.For<HapticsManager>();

    public void Init() => _log.Info("Initializing haptics manager in a log only context");

    public void PlayExpression(HapticsExpression expression)
    {
        if (ServiceLocator.Preferences.HapticsEnabled)
        {
            GameApp.Current.Device.Shake(expression);
        }
    }
}
