/*
 * Takes the messages that ChatClient hears, answers to requests included, and passes them to the
 * room, the social managers or the events they concern. OnMessageReceived chooses by the
 * envelope's type, and chat messages go on to Receive, which chooses by their own type. What
 * arrives before a room is loaded waits in _orphanedMessages and _overtaking until EnterRoom hands
 * it over. EnterRoom and Forget keep _loadedChatRooms in step with the answers to joins and
 * leaves.
 */
namespace Studio.Game;

// Handles the messages that the services send.
public sealed partial class ChatManager
{
    private void OnMessageReceived(ServerChatEnvelope message)
    {
        switch (message.MessageType)
        {
            // If Parse rejects the payload, it returns null, no case matches, and the message is
            // dropped.
            case "NewMessage" when ChatMessage.Parse(message.Payload) is { } news:
                Receive(news);
                break;
            case "RoomJoinResult" when message.Payload.SafeGetBool("Successful"):
                EnterRoom(message.Payload);
                break;
            case "PresenceUpdate":
                ReceivePresenceUpdate(message.Payload);
                break;
            // Must come before the plain "Notification" case, which would otherwise take team news
            // too.
            case "Notification" when message.Payload.SafeGetString("Team").Length > 0:
                OnTeamNotified?.Invoke(message.Payload.SafeGetString("Title"), message.Payload.SafeGetString("Body"));
                break;
            case "Notification":
                OnNotified?.Invoke(message.Payload.SafeGetString("Title"), message.Payload.SafeGetString("Body"), message.Payload.SafeGetString("MatchId"));
                break;
            // A "RoomJoinResult" gets here only if it wasn't successful. Forgetting the room also
            // stops the client from asking for it again after a reconnect.
            case "LeaveRoomResult" or "KickedFromRoom" or "RoomJoinResult" when message.Payload.SafeGetString("RoomId") is { Length: > 0 } room:
                Forget(room);
                break;
        }
    }

    /// <summary>Creates the joined room. After a reconnect, it replaces the previous room object, and receives all further messages.</summary>
    private void EnterRoom(Dictionary<string, object?> joined)
    {
        string id = joined.SafeGetString("RoomId");
        // The player may have left the room while the join was under way. Forget has then removed
        // its id, and the late answer must not bring the room back.
        if (_desiredChatRooms.ContainsKey(id) && Enum.TryParse(joined.SafeGetString("RoomType"), out ChatRoomType type))
        {
            _orphanedMessages.Remove(id, out var orphaned);
            var room = _loadedChatRooms[id] = new(this, joined, type, orphaned ?? []);
            _overtaking.Remove(id, out var news);
            // Replayed in order of arrival on top of the answer's player list. If player 7 is in
            // that list but left before it arrived, the replay removes them. Listeners get the
            // room only afterwards, so they see the final state.
            news?.ForEach(update => update(room));
            OnChatRoomLoaded?.Invoke(room);
        }
    }

    private void Receive(ChatMessage message)
    {
        switch (message.MessageType)
        {
            case ChatMessageType.UserMessage or ChatMessageType.UserLocalizedTypedMessage:
                ReceiveUserMessage(message);
                break;
            case ChatMessageType.DataUpdate:
                ReceiveDataUpdate(message);
                break;
            case ChatMessageType.TeamUpdate:
                // Unlike a user message, a team update for a room that isn't loaded is dropped.
                _loadedChatRooms.GetValueOrDefault(message.RoomId)?.ReceiveMessage(message);
                break;
            default:
                _log.Warn($"Unsupported message type {message.MessageType}");
                break;
        }
    }

    private void ReceiveUserMessage(ChatMessage message)
    {
        if (!_loadedChatRooms.TryGetValue(message.RoomId, out var room))
        {
            // The room may be about to be joined, so the message is kept for it.
            (_orphanedMessages.TryGetValue(message.RoomId, out var waiting) ? waiting : _orphanedMessages[message.RoomId] = []).Add(message);
            return;
        }

        // The player's own messages come back from the services too, and aren't counted as
        // received.
        if (message.SentBy != GameState.Player.Id)
        {
            bool isCanned = message.MessageType == ChatMessageType.UserLocalizedTypedMessage;
            Count(
                isCanned ? StatsAction.chat_receive_canned_message : StatsAction.chat_receive_message, room, message.Text.Length,
                isCanned ? message.MessageSubType.ToString() : "");
        }

        room.ReceiveMessage(message);
    }

    private void ReceiveDataUpdate(ChatMessage message)
    {
        switch (message.Subject)
        {
            case "Team":
                social.Teams.RefreshMyTeam().WrapErrors();
                break;
            case "TeamRequest":
                social.Teams.ProcessTeamRequestUpdate(message);
                break;
            case "Match":
                social.Matches.ProcessMatchUpdated(message.GameMetaData);
                break;
            case "Session":
                OnCalledAway?.Invoke();
                break;
            default:
                _log.Info($"Ignored an update with the unknown subject {message.Subject}");
                break;
        }
    }

    private void ReceivePresenceUpdate(Dictionary<string, object?> update)
    {
        long player = update.SafeGetLong("PlayerId");
        bool joined = update.SafeGetBool("Joined");
        if (update.SafeGetString("RoomId") is { Length: > 0 } roomId)
        {
            Action<ChatRoom> tell = room => room.ReceivePresenceUpdate(player, joined, update.SafeGetString("GameMeta"));
            // While a reconnected room is being joined again, the update is both kept for its
            // replacement and applied to the old object, which is still in use.
            _overtaking.GetValueOrDefault(roomId)?.Add(tell);
            if (_loadedChatRooms.TryGetValue(roomId, out var room))
            {
                tell(room);
            }
        }
        else if (!_presencePlayers.TryGetValue(player, out bool wasOnline) || wasOnline != joined)
        {
            // Reached only for a player without an entry or with a changed status, so a repeated
            // "online" raises no second event.
            _presencePlayers[player] = joined;
            OnPresenceChanged?.Invoke(player, joined);
        }
    }
}
