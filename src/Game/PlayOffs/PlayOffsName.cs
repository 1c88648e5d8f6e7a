namespace Studio.Game;

/// <summary>The name and picture of a player in the bracket.</summary>
/// <param name="Profile">Null if the player isn't decided yet, or the profile hasn't been loaded.</param>
/// <param name="PlayerId">0 if the player isn't decided yet.</param>
public sealed record PlayOffsName(string Name, PlayerProfile? Profile, bool IsMe, long PlayerId = 0);
