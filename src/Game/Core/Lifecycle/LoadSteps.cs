/*
 * Supplies the steps for a start as a list whose order only breaks ties. What a step must wait for
 * is declared by type in its GetDependencies, so moving a line can't make it begin too early. A
 * dependency that is in no queue never completes, and the run fails once nothing else is running.
 */
namespace Studio.Game;

/// <summary>The steps of the game's start. If several are ready, the first one in this order begins first.</summary>
public static class LoadSteps
{
    /// <summary>
    /// Creates new steps on each call, because a step holds the executor and times of its run.
    /// </summary>
    public static List<BaseDependencyAction> All() =>
    [
        new BootstrapDependencyAction(),
        new ComplianceInitDependencyAction(),
        new FirebaseInitDependencyAction(),
        new ServiceDiscoveryDependencyAction(),
        new ManifestLoadDependencyAction(),
        new EngineInitDependencyAction(),
        new IdentifyPlayerDependencyAction(),
        new IAPInitDependencyAction(),
        new EntityTemplateInitDependencyAction(),
        new LocalizationInitDependencyAction(),
        new FontsInitDependencyAction(),
        new PushNotificationDependencyAction(),
        new ContentPrepareDependencyAction(),
        new RemoteConfigurationInitDependencyAction(),
        new AdvertisingInitDependencyAction(),
        new EarlyATTDependencyAction(),
        new LogPlayerStateDependencyAction(),
        new SocialInitDependencyAction(),
        new MatchPrefetchInitDependencyAction(),
        new InitializeResourcesDependencyAction(),
        new RewardedUserDependencyAction(),
        new FeatureBarInitDependencyAction(),
    ];
}
