namespace Studio.Game;

public static partial class ServiceLocator
{
    public static AnalyticsManager Analytics { get => Get<AnalyticsManager>(); set => Set(value); }
}
