namespace Studio.Game;

// This file is also compiled into the backend, so that matches between players end by the same rules there.
partial class MatchGameState
{
    /// <summary>
    /// Returns true if a player has reached the goal and both have had the same number of turns, or if both have reached it. Always false with only
    /// one player.
    /// </summary>
    /// <param name="goal">The score to reach.</param>
    /// <param name="endsAtOnce">True if the opponent gets no further turn.</param>
    internal bool IsDecided(int goal, bool endsAtOnce = false) => Players.Count > 1 && Players.Count(player => player.Score >= goal) switch
    {
        0 => false,
        1 => endsAtOnce || Players.Select(player => Turns.Count(turn => turn.PlayerId == player.PlayerId)).Distinct().Count() == 1,
        _ => true,
    };
}
