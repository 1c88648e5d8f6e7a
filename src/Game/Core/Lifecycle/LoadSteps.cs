namespace Studio.Game;

/// <summary>The steps of a start, in the order in which they are preferred when several are ready.</summary>
public static class LoadSteps
{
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
