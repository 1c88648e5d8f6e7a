namespace Studio.Game;

/// <summary>Ends an attempt, and grants the prize if the goal was reached. Does nothing if the attempt has already ended.</summary>
public sealed partial class SoloChallengeMatchFinishedCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="playerWon">False if the player lost or left the match.</param>
    public static PlayerCommand Create(bool playerWon) => new() { SoloChallengeMatchFinished = new() { PlayerWon = playerWon } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        const string id = SoloChallengeManager.MatchId;
        if (player.SoloChallengeState is not { Status: SoloChallengeStatus.SoloChallengeInProgress } state)
        {
            return PlayerCommandResult.OK();
        }

        bool isWon = PlayerWon && player.LocalMatches.TryGetValue(id, out var match) && SoloChallengeRules.DidWin(match.GameState, state);
        state.Status = isWon ? SoloChallengeStatus.SoloChallengeWon : SoloChallengeStatus.SoloChallengeAvailable;
        state.ZomperOccurred = false;
        player.PutMatchAway(id);
        Stats.Count(isWon ? StatsAction.solo_challenge_won : StatsAction.solo_challenge_lost);
        return !isWon ? PlayerCommandResult.OK() : PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(
            SoloChallengeManager.GetRewardGrants(), player, now, new GrantContext(GrantContextType.SoloChallenge)));
    }
}
