/*
 * Runs one loading step: it connects to the social service, then starts the managers that depend
 * on that connection. Execute awaits Connect, which gathers the player's profile, session tokens
 * and device data into one call. It ends in OnFailed, OnComplete or, if the step was given up,
 * neither. The managers start only after a successful result.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>Connects to the social service and creates the managers that use it.</summary>
public sealed class SocialInitDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() =>
        [typeof(IdentifyPlayerDependencyAction), typeof(IAPInitDependencyAction), typeof(EntityTemplateInitDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_social");

    public override async Task Execute()
    {
        var result = await Connect(GameState.Player, ServiceLocator.UserAccountManager, Environment.Current);
        // The step can be given up while the connection is awaited, so this comes before the
        // result is used.
        if (IsGivenUp)
        {
            return;
        }

        if (!result.Successful)
        {
            OnFailed("Failed to initialize social " + result.ErrorCode.ToString("N0", CultureInfo.CurrentCulture), PanicSolution.Restart);
            return;
        }

        ServiceLocator.Events.Init();
        ServiceLocator.Teams.Init();
        // Chat, stakes and matches start only once the leagues have finished loading.
        await ServiceLocator.Leagues.Init();
        ServiceLocator.Chat.Init();
        OneDevice.Watch(ServiceLocator.Social.Chat);
        ServiceLocator.GameStakes.Init(GameState.Player);
        ServiceLocator.Matches.Init();
        OnComplete();
    }

    private static Task<InitSocialResult> Connect(Player player, UserAccountManager accounts, Environment environment)
    {
        // Missing tokens are sent as empty text, and an experiment variant of 0, the default,
        // turns league bots off.
        var (meta, level) = ServiceLocator.GameProfileManager.GetMetaAndLevel();
        return ServiceLocator.Social.Init(
            environment.AppId,
            accounts.GameSessionToken ?? "",
            accounts.UserSessionToken ?? "",
            environment.AppVersion.ToVersionString(),
            environment.DeviceId,
            meta,
            level,
            player.GetExperimentVariant("bots_in_leagues", 0) > 0,
            environment.DeviceLanguageApproximate,
            ServiceLocator.Time,
            GameConstants.IsSimulatorBuild,
            player.GetDefaultMatchmakingScores(),
            accounts,
            GameConstants.SocialOffline,
            GameFeatures.Prizes.SelectMany(feature => feature.UnsettledEvents));
    }
}
