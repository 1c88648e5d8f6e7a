/*
 * Awaits the permission prompt without a time limit, since the player may take long to answer. The
 * answer isn't read, so the step goes on to clear the badge in the background, start the local
 * notifications and complete.
 */
namespace Studio.Game;

/// <summary>Asks the player for permission to send notifications.</summary>
public sealed class PushNotificationDependencyAction : BaseDependencyAction
{
    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() =>
    [
        typeof(IdentifyPlayerDependencyAction),
        typeof(FirebaseInitDependencyAction),
        typeof(SocialInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_check_push_notifications");

    public override async Task Execute()
    {
        var notifications = ServiceLocator.Social.PushNotifications;
        await notifications.PromptForPermissions();
        notifications.ClearBadgeCount().WrapErrors();
        ServiceLocator.LocalNotifs.Init();
        OnComplete();
    }
}
