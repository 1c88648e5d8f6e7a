namespace Studio.Game;

/// <summary>An invitation that the service has sent to another player on the player's behalf.</summary>
public sealed record SentInvitation(string UniqueId, long ToPlayer)
{
    public static SentInvitation? Parse(Dictionary<string, object?> raw) =>
        new SentInvitation(raw.SafeGetString("UniqueId"), raw.SafeGetLong("ToPlayer", -1)) is { UniqueId.Length: > 0, ToPlayer: >= 0 } sent ? sent : null;
}
