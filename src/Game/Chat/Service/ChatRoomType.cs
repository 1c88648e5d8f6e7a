namespace Studio.Game;

/// <summary>What players meet for in a chat room.</summary>
public enum ChatRoomType
{
    Public,
    GameRoom,
    Team,
    Private,
}
