/*
 * Brings the matches up to date one call at a time: invitations, moves of bots and timeouts are
 * settled before bot games are scheduled or challengers handled. An exception from an awaited call
 * skips the rest, OnComplete included.
 */
namespace Studio.Game;

/// <summary>Updates the player's matches.</summary>
public sealed class MatchPrefetchInitDependencyAction : BaseDependencyAction
{
    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() =>
    [
        typeof(IdentifyPlayerDependencyAction),
        typeof(FirebaseInitDependencyAction),
        typeof(SocialInitDependencyAction),
        typeof(LocalizationInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "prefetching_matches");

    public override async Task Execute()
    {
        GameState.BotMatchesActivatedThisSession = 0;
        var matches = ServiceLocator.Matches;
        await matches.ActivatePendingInvitations();
        await matches.AdvanceBotGames();
        await matches.TimeOutGames();
        // Variant 0, also the default passed here, schedules bot games; any other variant concedes
        // expired local matches instead.
        if (GameState.Player.GetExperimentVariant("local_bot_matches", 0) != 0)
        {
            await matches.CheckAndConcedeExpiredLocalMatches();
        }
        else
        {
            await matches.ScheduleAndActivateBotGames();
        }

        await matches.HandleBotMatchChallengers();
        matches.FollowOpponents();
        // Not awaited, so the step completes while this may still be running.
        matches.MeetStrangers().WrapErrors();
        OnComplete();
    }
}
