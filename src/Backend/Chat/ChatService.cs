using System.Text.Json.Nodes;
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend;

/// <summary>Provides the chat rooms. Messages are filtered, stored, and then sent to all players in the room.</summary>
internal sealed class ChatService(
    Database database, ChatHistory history, ChatRooms rooms, RoomPasses passes, Teams teams, WordFilter words, Pushes pushes, TimeProvider time) : ISocketService
{
    private const int MaxIdLength = 100;
    private const int MaxBlobLength = 4000;

    public IReadOnlyCollection<string> CommandTypes => ["JoinRoom", "LeaveRoom", "PostUserMessage", "PostUserLocalizedTypedMessage"];

    public async Task<SocketMessage?> Answer(SocketCommand command)
    {
        switch (command.Type)
        {
            case "JoinRoom":
                return Join(command);
            case "LeaveRoom":
                rooms.Leave(command.Player.PlayerId, command.Body.Text("RoomId"));
                return null;
            default:
                await Post(command);
                return null;
        }
    }

    /// <summary>Removes the player from all rooms. After a reconnect, the game joins its rooms again.</summary>
    public Task Come(SessionOwner player)
    {
        rooms.LeaveAll(player.PlayerId);
        return Task.CompletedTask;
    }

    public Task Leave(SessionOwner player)
    {
        if (!pushes.IsOnline(player.PlayerId))
        {
            rooms.LeaveAll(player.PlayerId);
        }

        return Task.CompletedTask;
    }

    private SocketMessage Join(SocketCommand command)
    {
        long playerId = command.Player.PlayerId;
        var room = ChatRoomInfo.Read(command.Body);
        if (!passes.IsValid(playerId, room, command.Body.Text("Signature")))
        {
            return Refuse();
        }

        // Joins before checking the membership: if the player is removed from the team at the same time, either the check below fails, or the player
        // is already in the room and is removed from it.
        rooms.Join(playerId, room);
        using var connection = database.Open();
        if (room.RoomType == ChatRoomInfo.TeamType && (teams.FindMember(connection, playerId) is not { } me || TeamRecord.RoomOf(me.TeamId) != room.RoomId))
        {
            rooms.Leave(playerId, room.RoomId);
            return Refuse();
        }

        // After a restart of the services, all players join at once. So the other players are read last, to include those who have joined in the
        // meantime.
        var messages = history.Find(connection, room.RoomId, room.MaxHistory);
        var others = rooms.FindOthers(playerId, room.RoomId);
        return new("RoomJoinResult", new()
        {
            ["Successful"] = true,
            ["ErrorCode"] = 0,
            ["RoomId"] = room.RoomId,
            ["RoomType"] = room.RoomType,
            ["OtherPlayers"] = new JsonArray([.. others.Select(other => new JsonObject { ["PlayerId"] = other.PlayerId, ["GameMeta"] = other.GameMeta })]),
            ["History"] = new JsonArray([.. messages]),
        });

        SocketMessage Refuse() =>
            new("RoomJoinResult", new() { ["Successful"] = false, ["ErrorCode"] = ErrorCodes.NoTeamRight, ["RoomId"] = room.RoomId, ["RoomType"] = "Private" });
    }

    /// <summary>Posts a message in a room. It is ignored if the player has sent too many messages or isn't in the room.</summary>
    private async Task Post(SocketCommand command)
    {
        var body = command.Body;
        long playerId = command.Player.PlayerId;
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        if (rooms.Find(playerId, body.Text("Room")) is not { } room || HasSaidEnough(playerId, now) || MakeMessage(command, room, now) is not { } message)
        {
            return;
        }

        bool isNew = await database.Change(connection =>
            history.Count(connection, playerId, now) < ChatLimits.MessagesPerMinute && history.Add(connection, message, body.Flag("Persist")));
        if (isNew)
        {
            pushes.Send(new("NewMessage", message), rooms.FindPlayers(room.RoomId));
        }
    }

    /// <summary>Checked before the text is filtered, because filtering takes longer than counting.</summary>
    private bool HasSaidEnough(long playerId, long now)
    {
        using var connection = database.Open();
        return history.Count(connection, playerId, now) >= ChatLimits.MessagesPerMinute;
    }

    private JsonObject? MakeMessage(SocketCommand command, ChatRoomInfo room, long now)
    {
        var body = command.Body;
        bool isLocalized = command.Type == "PostUserLocalizedTypedMessage";
        string id = body.Text("UniqueId");
        string text = Cut(body.Text("Text").Trim());
        string type = body.Text("MessageSubType");
        string format = body.Text("Format");
        string language = body.Text("Language");
        string given = isLocalized ? body.Text("LocBlob") : "";
        if (id.Length == 0 || text.Length == 0 || new[] { id, type, format, language }.Any(part => part.Length > MaxIdLength) || given.Length > MaxBlobLength
            || ReadBlob(given, room.IsCensored) is not { } blob)
        {
            return null;
        }

        return new()
        {
            ["UniqueId"] = id,
            ["MessageType"] = isLocalized ? "UserLocalizedTypedMessage" : "UserMessage",
            ["MessageSubType"] = type,
            ["SentBy"] = command.Player.PlayerId,
            ["SentOn"] = now,
            ["RoomId"] = room.RoomId,
            ["Language"] = language.Length > 0 ? language : room.Language,
            ["Format"] = format,
            ["Text"] = room.IsCensored ? words.Censor(text) : text,
            ["LocBlob"] = blob,
        };
    }

    /// <summary>
    /// Checks a localized message, from which each reader's game creates the text, and filters the words in it that a player may have typed. Returns
    /// null if games couldn't read it.
    /// </summary>
    private string? ReadBlob(string json, bool isCensored)
    {
        if (json.Length == 0)
        {
            return "";
        }

        try
        {
            var blob = LocalizationBlob.Parser.ParseJson(json);
            if (isCensored && FindKeys(blob).Any(words.IsFoul))
            {
                // Games display the key itself if they don't know it.
                return null;
            }

            foreach (var value in isCensored ? FindValues(blob) : [])
            {
                value.Literal = words.Censor(value.Literal);
            }

            // Some characters are longer when escaped, and a room full of them could exceed what games accept.
            return blob.Key is not null && JsonFormatter.Default.Format(blob) is { Length: <= MaxBlobLength } text ? text : null;
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidJsonException or InvalidOperationException or OverflowException)
        {
            return null;
        }
    }

    private static IEnumerable<LocalizationRealizedString> FindValues(LocalizationBlob blob) =>
        blob.Substitutions.Values.SelectMany(value => value.Blob is { } inner ? FindValues(inner) : value.HasLiteral ? [value] : []);

    private static IEnumerable<string> FindKeys(LocalizationBlob blob) =>
        blob.Substitutions.Values.SelectMany(value => value.Blob is { } inner ? FindKeys(inner) : []).Append(blob.Key?.Key ?? "");

    private static string Cut(string text) => text.Length <= ChatLimits.TextLength
        ? text
        : text[..(char.IsHighSurrogate(text[ChatLimits.TextLength - 1]) ? ChatLimits.TextLength - 1 : ChatLimits.TextLength)];
}
