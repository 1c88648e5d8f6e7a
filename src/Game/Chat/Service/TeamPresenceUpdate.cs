namespace Studio.Game;

/// <summary>A player has entered or left a room.</summary>
public readonly record struct TeamPresenceUpdate(string RoomId, long Player, bool Joined);
