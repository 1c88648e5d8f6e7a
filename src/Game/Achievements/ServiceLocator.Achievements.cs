namespace Studio.Game;

public static partial class ServiceLocator
{
    public static AlbumEventManager AlbumEventManager { get => Get<AlbumEventManager>(); set => Set(value); }
}
