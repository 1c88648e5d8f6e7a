namespace Studio.Game;

/// <summary>Ends a try, and pays the prize for a met goal. What has ended before pays nothing more, nor does a match that doesn't meet it.</summary>
public sealed partial class SoloChallengeMatchFinishedCommand : IPlayerCommand, ICommandFinal
{
    /// <param name="playerWon">False for who leaves.</param>
    public static PlayerCommand Create(bool playerWon) => new() { SoloChallengeMatchFinished = new() { PlayerWon = playerWon } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        const string id = SoloChallengeManager.MatchId;
        if (player.SoloChallengeState is not { Status: SoloChallengeStatus.SoloChallengeInProgress } state)
        {
            return Task.FromResult(PlayerCommandResult.OK());
        }

        bool isWon = PlayerWon && player.LocalMatches.TryGetValue(id, out var match) && SoloChallengeRules.DidWin(match.GameState, state);
        state.Status = isWon ? SoloChallengeStatus.SoloChallengeWon : SoloChallengeStatus.SoloChallengeAvailable;
        state.ZomperOccurred = false;
        player.PutMatchAway(id);
        Stats.Count(isWon ? StatsAction.solo_challenge_won : StatsAction.solo_challenge_lost);
        return Task.FromResult(!isWon ? PlayerCommandResult.OK() : PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(
            SoloChallengeManager.GetRewardGrants(), player, containingCommand.CommandTime, new GrantContext(GrantContextType.SoloChallenge))));
    }
}
