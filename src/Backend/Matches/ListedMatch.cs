namespace Studio.Backend;

/// <summary>A match as a player's list has it: ready to be sent, but for what differs from player to player.</summary>
/// <param name="IsEnded">Nobody moves any more.</param>
/// <param name="LastMoveOn">When something last happened.</param>
/// <param name="IsCounted">The player's game has counted how it ended.</param>
/// <param name="IsNew">The player's game doesn't know that yet.</param>
/// <param name="Players">The ids of those who sit there, with commas between them.</param>
/// <param name="View">See <see cref="MatchRecord.View"/>.</param>
/// <param name="State">See <see cref="MatchRecord.State"/>.</param>
/// <param name="BotState">See <see cref="MatchRecord.BotState"/>.</param>
internal sealed record ListedMatch(
    string MatchId, bool IsEnded, bool IsCounted, long LastMoveOn, bool IsNew, string Players, ReadOnlyMemory<byte> View, ReadOnlyMemory<byte> State, ReadOnlyMemory<byte> BotState)
{
    public IReadOnlyList<long> PlayerIds { get; } = [.. Players.Split(',').Select(long.Parse)];
}
