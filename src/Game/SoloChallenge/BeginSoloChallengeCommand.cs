namespace Studio.Game;

/// <summary>
/// Counts a new attempt at the day's goal, and removes the result and the turn stored for the previous match. Does nothing if a match is in progress
/// or the prize has been won.
/// </summary>
public sealed partial class BeginSoloChallengeCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { BeginSoloChallenge = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = SoloChallengeState.Of(player);
        state.Refresh(player, now);
        if (state.Status != SoloChallengeStatus.SoloChallengeWon && !state.HasMatch(player))
        {
            state.ZomperOccurred = false;
            state.Status = SoloChallengeStatus.SoloChallengeInProgress;
            state.AttemptsToday++;
            player.MakeRoomForMatch(SoloChallengeManager.MatchId);
        }

        return PlayerCommandResult.OK();
    }
}
