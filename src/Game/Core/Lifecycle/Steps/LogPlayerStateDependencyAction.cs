/*
 * Starts the session in a fixed order: resources and the played day, then achievements,
 * experiments, leagues and the session itself, and the deep links last. Only the achievements and
 * the links are awaited.
 */
namespace Studio.Game;

/// <summary>Starts the session: counts the day as played, and opens the links that started the game.</summary>
public sealed class LogPlayerStateDependencyAction : BaseDependencyAction
{
    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() =>
        [typeof(IdentifyPlayerDependencyAction), typeof(SocialInitDependencyAction), typeof(RewardedUserDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_log_player_state");

    public override async Task Execute()
    {
        var player = GameState.Player;
        player.AssertAllResourceInitialValues();
        PlayedDay.Begin();
        await ServiceLocator.Achievements.DoUpdate();
        // SetUp has called this once already; here it runs again just before AssignedExperiments
        // is read for the analytics.
        ServiceLocator.RemoteConfiguration.OnPlayerLoaded();
        ServiceLocator.Analytics.LogPellomarExperiments(ServiceLocator.RemoteConfiguration.AssignedExperiments);
        ServiceLocator.Adjust.LogExperiments();
        ServiceLocator.Leagues.OnSessionStart();
        SessionManager.StartSession();
        ServiceLocator.CollectionLevelManager.RefreshBotTiles(player, GameTime.Now);
        // Runs in the background, so a slow invite link holds up neither the deep links nor the
        // end of the step.
        ServiceLocator.PersonalInviteLinkManager.GenerateInviteLinkIfRequired().WrapErrors();
        await ServiceLocator.DeepLinkManager.Activate();
        OnComplete();
    }
}
