namespace Studio.Game;

/// <summary>Counts a new try at the day's goal, and makes room for its match. While one runs, or when the prize is won, it does nothing.</summary>
public sealed partial class BeginSoloChallengeCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { BeginSoloChallenge = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var state = SoloChallengeState.Of(player);
        state.Refresh(player);
        if (state.Status != SoloChallengeStatus.SoloChallengeWon && !state.HasMatch(player))
        {
            state.ZomperOccurred = false;
            state.Status = SoloChallengeStatus.SoloChallengeInProgress;
            state.AttemptsToday++;
            player.MakeRoomForMatch(SoloChallengeManager.MatchId);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
