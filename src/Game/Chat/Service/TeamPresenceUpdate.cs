namespace Studio.Game;

/// <summary>A player has come into a room, or left it.</summary>
public readonly record struct TeamPresenceUpdate(string RoomId, long Player, bool Joined);
