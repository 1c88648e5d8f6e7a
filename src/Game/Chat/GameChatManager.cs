namespace Studio.Game;

/// <summary>What the game's screens need of the chat: whether there is one, and the room of the player's team.</summary>
public sealed class GameChatManager
{
    /// <summary>Marks what the game itself says in a room.</summary>
    public const string GameplayUpdate = "GameplayUpdate";

    public event Action<ChatRoom>? OnChatRoomLoaded;

    public event Action<ChatRoom>? OnChatRoomLeft;

    public ChatManager Service => ServiceLocator.Social.Chat;

    public bool Enabled => Service.Enabled;

    /// <summary>Null while the player is in no team, or its room is not open yet.</summary>
    public ChatRoom? TeamChat => Service.GetFirstRoomByType(ChatRoomType.Team);

    public void Init()
    {
        Service.OnChatRoomLoaded += room => OnChatRoomLoaded?.Invoke(room);
        Service.OnChatRoomLeft += room => OnChatRoomLeft?.Invoke(room);
    }

    /// <summary>Tells the team what happens in the player's game; nobody finds it there later.</summary>
    public void PostGameplayUpdate(string text)
    {
        if (TeamChat is { } room)
        {
            Service.SendUserMessage(text, room.RoomId, GameplayUpdate, persist: false, shouldCensor: false, "");
        }
    }
}
