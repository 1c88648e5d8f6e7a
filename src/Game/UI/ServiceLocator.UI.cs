namespace Studio.Game;

public static partial class ServiceLocator
{
    public static PlayerPreferencesManager Preferences { get => Get<PlayerPreferencesManager>(); set => Set(value); }
}
