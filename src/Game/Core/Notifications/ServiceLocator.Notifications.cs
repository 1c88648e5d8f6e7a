/*
 * Gives typed access to the notification, vibration and link managers, which Get and Set find by
 * their type.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static LocalNotifManager LocalNotifs { get => Get<LocalNotifManager>(); set => Set(value); }

    public static HapticsManager Haptics { get => Get<HapticsManager>(); set => Set(value); }

    public static DeepLinkManager DeepLinkManager { get => Get<DeepLinkManager>(); set => Set(value); }
}
