namespace Studio.Game;

/// <summary>The name and face in a place of the bracket.</summary>
/// <param name="Profile">Null for who is not decided yet, or not known yet.</param>
/// <param name="PlayerId">0 for who is not decided yet.</param>
public sealed record PlayOffsName(string Name, PlayerProfile? Profile, bool IsMe, long PlayerId = 0);
