namespace Studio.Game;

// The services end a match between people by the same rule: this file is built into them, too.
partial class MatchGameState
{
    /// <summary>Whether somebody has reached the goal and both have had as many turns, or both have reached it. Nobody wins alone.</summary>
    /// <param name="goal">The points to reach.</param>
    /// <param name="endsAtOnce">The other has no turn more.</param>
    internal bool IsDecided(int goal, bool endsAtOnce = false) => Players.Count > 1 && Players.Count(player => player.Score >= goal) switch
    {
        0 => false,
        1 => endsAtOnce || Players.Select(player => Turns.Count(turn => turn.PlayerId == player.PlayerId)).Distinct().Count() == 1,
        _ => true,
    };
}
