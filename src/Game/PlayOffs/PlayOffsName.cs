namespace Studio.Game;

/// <summary>Whom a place in the bracket shows.</summary>
/// <param name="Profile">Null for who is not decided yet, or can't be shown.</param>
public sealed record PlayOffsName(string Name, PlayerProfile? Profile, bool IsMe);
