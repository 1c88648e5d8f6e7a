/*
 * Exposes the shared analytics and crash report managers as typed properties of the locator.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static AnalyticsManager Analytics { get => Get<AnalyticsManager>(); set => Set(value); }

    public static BugSnagManager BugSnag { get => Get<BugSnagManager>(); set => Set(value); }
}
