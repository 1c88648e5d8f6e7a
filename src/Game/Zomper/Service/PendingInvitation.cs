namespace Studio.Game;

/// <summary>An invitation from another player to a match.</summary>
/// <param name="SentOn">In Unix seconds.</param>
public sealed record PendingInvitation(string UniqueId, long SentOn, long FromPlayer)
{
    /// <summary>Returns null if the invitation is invalid.</summary>
    public static PendingInvitation? Parse(Dictionary<string, object?> raw) =>
        new PendingInvitation(raw.SafeGetString("UniqueId"), raw.SafeGetLong("SentOn", -1), raw.SafeGetLong("FromPlayer", -1))
            is { UniqueId.Length: > 0, SentOn: >= 0, FromPlayer: >= 0 } invitation ? invitation : null;
}
