using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Signs the passes with which players join chat rooms. A pass is only valid for one player, and for the room exactly as described.
/// </summary>
internal sealed class RoomPasses(Vault vault)
{
    private const string Purpose = "chat room";

    public JsonObject Make(long playerId, ChatRoomInfo room) => new()
    {
        ["RoomId"] = room.RoomId,
        ["MaxHistory"] = room.MaxHistory,
        ["Signature"] = vault.Sign(Purpose, Describe(playerId, room)),
        ["Censored"] = room.IsCensored,
        ["RoomType"] = room.RoomType,
        ["Language"] = room.Language,
        ["RoomName"] = room.RoomName,
        ["GameMetaData"] = room.GameMeta,
        ["RoomSubject"] = room.Subject,
        ["CreatedOn"] = room.CreatedOn,
    };

    public bool IsValid(long playerId, ChatRoomInfo room, string signature) => vault.IsSigned(Purpose, Describe(playerId, room), signature);

    /// <summary>Each part is preceded by its length, so that two different descriptions never result in the same text.</summary>
    private static string Describe(long playerId, ChatRoomInfo room) => string.Concat(
        new object[] { playerId, room.RoomId, room.MaxHistory, room.IsCensored, room.RoomType, room.Language, room.RoomName, room.GameMeta, room.Subject, room.CreatedOn }
            .Select(part => FormattableString.Invariant($"{part}")).Select(part => FormattableString.Invariant($"{part.Length}:{part}")));
}
