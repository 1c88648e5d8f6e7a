/*
 * Checks the platform's dependencies, and creates the app object and its analytics provider only
 * if the status equals FirebaseApp.Available. Any other status is logged and fails the step with a
 * restart.
 */
namespace Studio.Game;

/// <summary>Initializes the external platform and its analytics.</summary>
public sealed class FirebaseInitDependencyAction : BaseDependencyAction
{
    private static readonly Logger _log = Logger.For<FirebaseInitDependencyAction>();

    public override List<Type> GetDependencies() => [typeof(ServiceDiscoveryDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_firebase");

    public override async Task Execute()
    {
        string status = await FirebaseApp.CheckAndFixDependencies();
        if (status != FirebaseApp.Available)
        {
            string message = "Could not resolve all Firebase dependencies: " + status;
            _log.Error(message);
            OnFailed(message, PanicSolution.Restart);
            return;
        }

        // Not reached after a failed check, so ServiceLocator.Firebase then keeps its earlier
        // value and no provider is added.
        ServiceLocator.Firebase = new FirebaseApp();
        ServiceLocator.Analytics.AddProvider(new FirebaseAnalyticsProvider(), new PermissiveAnalyticsSampler());
        OnComplete();
    }
}
