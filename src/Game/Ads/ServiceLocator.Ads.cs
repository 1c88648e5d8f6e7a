namespace Studio.Game;

public static partial class ServiceLocator
{
    public static AdMediationManager Ads { get => Get<AdMediationManager>(); set => Set(value); }
}
