namespace Studio.Game;

public static partial class ServiceLocator
{
    public static SocialManager Social { get => Get<SocialManager>(); set => Set(value); }
}
