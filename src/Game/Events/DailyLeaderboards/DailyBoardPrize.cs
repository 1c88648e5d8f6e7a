namespace Studio.Game;

/// <summary>What the player has won on a board that has ended.</summary>
/// <param name="Board">The board.</param>
/// <param name="Standings">How it ended, from the first place on.</param>
/// <param name="Me">The player's line in it.</param>
/// <param name="Reward">What the place wins.</param>
public sealed record DailyBoardPrize(DailyBoard Board, IReadOnlyList<EventLeaderboardMember> Standings, EventLeaderboardMember Me, BaseEventReward Reward)
{
    /// <summary>The place, counted from 1.</summary>
    public int Rank => Me.Rank + 1;
}
