namespace Studio.Game;

/// <summary>How a day or a week of the ranking challenge has ended.</summary>
/// <param name="Day">The day or week.</param>
/// <param name="Event">Its event.</param>
/// <param name="Standings">All on the board, from the first place on.</param>
public sealed record RankingResult(RankingDay Day, EventInstance Event, IReadOnlyList<EventLeaderboardMember> Standings)
{
    /// <summary>The player's line; null for who has no points.</summary>
    public EventLeaderboardMember? Me { get; } = Standings.FirstOrDefault(member => member.PlayerId == GameState.Player.Id);

    public EventRewardTier? Prize => Me is null ? null : RankingChallengeManager.GetRewardTier(Me.Rank + 1, Event);
}
