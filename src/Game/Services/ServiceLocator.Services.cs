namespace Studio.Game;

public static partial class ServiceLocator
{
    public static StorageManager StorageManager { get => Get<StorageManager>(); set => Set(value); }

    public static SocialManager Social { get => Get<SocialManager>(); set => Set(value); }
}
