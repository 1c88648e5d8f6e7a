namespace Studio.Backend;

/// <summary>A match in a player's list. It is ready to be sent, except for what differs between players.</summary>
/// <param name="IsEnded">True if the match is over.</param>
/// <param name="LastMoveOn">When the match last changed.</param>
/// <param name="IsCounted">True if the player's game has counted the result.</param>
/// <param name="IsNew">True if the player's game doesn't know the latest change yet.</param>
/// <param name="Players">The comma-separated ids of the match's players.</param>
/// <param name="View">See <see cref="MatchRecord.View"/>.</param>
/// <param name="State">See <see cref="MatchRecord.State"/>.</param>
/// <param name="BotState">See <see cref="MatchRecord.BotState"/>.</param>
internal sealed record ListedMatch(
    string MatchId, bool IsEnded, bool IsCounted, long LastMoveOn, bool IsNew, string Players, ReadOnlyMemory<byte> View, ReadOnlyMemory<byte> State, ReadOnlyMemory<byte> BotState)
{
    public IReadOnlyList<long> PlayerIds { get; } = [.. Players.Split(',').Select(long.Parse)];
}
