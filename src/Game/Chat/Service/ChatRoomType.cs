namespace Studio.Game;

/// <summary>The purposes of chat rooms.</summary>
public enum ChatRoomType
{
    Public,
    GameRoom,
    Team,
    Private,
}
