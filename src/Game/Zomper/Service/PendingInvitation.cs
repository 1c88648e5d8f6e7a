namespace Studio.Game;

/// <summary>Somebody wants to play with the player.</summary>
/// <param name="SentOn">In Unix seconds.</param>
public sealed record PendingInvitation(string UniqueId, long SentOn, long FromPlayer)
{
    /// <summary>Gives null for what can't be answered.</summary>
    public static PendingInvitation? Parse(Dictionary<string, object?> raw) =>
        new PendingInvitation(raw.SafeGetString("UniqueId"), raw.SafeGetLong("SentOn", -1), raw.SafeGetLong("FromPlayer", -1))
            is { UniqueId.Length: > 0, SentOn: >= 0, FromPlayer: >= 0 } invitation ? invitation : null;
}
