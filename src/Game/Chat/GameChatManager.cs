namespace Studio.Game;

/// <summary>The chat as the game's screens use it: whether it is available, and the room of the player's team.</summary>
public sealed class GameChatManager
{
    /// <summary>The format that marks messages sent by the game itself.</summary>
    public const string GameplayUpdate = "GameplayUpdate";

    public event Action<ChatRoom>? OnChatRoomLoaded;

    public event Action<ChatRoom>? OnChatRoomLeft;

    public ChatManager Service => ServiceLocator.Social.Chat;

    public bool Enabled => Service.Enabled;

    /// <summary>Null while the player is in no team, or its room hasn't been joined yet.</summary>
    public ChatRoom? TeamChat => Service.GetFirstRoomByType(ChatRoomType.Team);

    public void Init()
    {
        Service.OnChatRoomLoaded += room => OnChatRoomLoaded?.Invoke(room);
        Service.OnChatRoomLeft += room => OnChatRoomLeft?.Invoke(room);
    }

    /// <summary>Tells the team about an event in the player's game. The message isn't stored in the room's history.</summary>
    public void PostGameplayUpdate(string text)
    {
        if (TeamChat is { } room)
        {
            Service.SendUserMessage(text, room.RoomId, GameplayUpdate, persist: false, shouldCensor: false, "");
        }
    }
}
