/*
 * Starts rewarded play if the player's RewardedApp variant isn't 0, then initializes the
 * progressive total if that hasn't been done, whatever the variant. Without a player it completes
 * at once.
 */
namespace Studio.Game;

/// <summary>Starts rewarded play for players who take part in it.</summary>
public sealed class RewardedUserDependencyAction : BaseDependencyAction
{
    /// <summary>The longest time that the start waits for the service, in seconds. A later answer is still used.</summary>
    private const double Patience = 5;

    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() => [typeof(SocialInitDependencyAction), typeof(IdentifyPlayerDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_rewarded_user");

    public override async Task Execute()
    {
        if (GameState.Player is { } player)
        {
            if (player.GetExperimentVariant(ExperimentNames.RewardedApp, 0) != 0)
            {
                var begun = Begin();
                // Attached to the task itself, so that errors are handled even if the wait below
                // is skipped or ends first.
                begun.WrapErrors();
                // Only a player who had rewarded play before is kept waiting. If the service takes
                // 7 seconds, the start goes on after 5 and the task keeps running.
                if (player.RewardedUserEverInit)
                {
                    await GameApp.Current.Waits.AtMost(Patience, begun);
                }
            }

            if (!player.RewardedProgressiveTotalLtvInit)
            {
                await RewardedInitProgressiveLtvCommand.Create().Enqueue();
            }
        }

        OnComplete();
    }

    private static Task Begin()
    {
        var account = ServiceLocator.UserAccountManager;
        var environment = Environment.Current;
        return ServiceLocator.RewardedPlay.Init(
            environment.AppId, account.GameSessionToken!, account.UserSessionToken!, environment.AppVersion.ToVersionString(), environment.DeviceId,
            environment.DeviceLanguageApproximate);
    }
}
