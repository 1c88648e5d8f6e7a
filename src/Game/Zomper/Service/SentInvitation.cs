namespace Studio.Game;

/// <summary>A player whom the service has asked to play with this one.</summary>
public sealed record SentInvitation(string UniqueId, long ToPlayer)
{
    public static SentInvitation? Parse(Dictionary<string, object?> raw) =>
        new SentInvitation(raw.SafeGetString("UniqueId"), raw.SafeGetLong("ToPlayer", -1)) is { UniqueId.Length: > 0, ToPlayer: >= 0 } sent ? sent : null;
}
