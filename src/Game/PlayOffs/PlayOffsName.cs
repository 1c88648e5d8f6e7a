namespace Studio.Game;

/// <summary>The name and face in a place of the bracket.</summary>
/// <param name="Profile">Null for who is not decided yet, or can't be shown.</param>
public sealed record PlayOffsName(string Name, PlayerProfile? Profile, bool IsMe);
