namespace Studio.Game;

/// <summary>Connects players of the rewarded offers.</summary>
public sealed class RewardedUserDependencyAction : BaseDependencyAction
{
    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() => [typeof(SocialInitDependencyAction), typeof(IdentifyPlayerDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_rewarded_user");

    public override async Task Execute()
    {
        if (GameState.Player is { } player && player.GetExperimentVariant("rewarded_app", 0) != 0)
        {
            var account = ServiceLocator.UserAccountManager;
            var environment = Environment.Current;
            await ServiceLocator.RewardedPlay.Init(
                environment.AppId,
                account.GameSessionToken!,
                account.UserSessionToken!,
                environment.AppVersion.ToVersionString(),
                environment.DeviceId,
                environment.DeviceLanguageApproximate,
                ServiceLocator.Time);
        }

        OnComplete();
    }
}
