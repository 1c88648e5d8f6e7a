namespace Studio.Game;

/// <summary>The kinds of entries in the team's chat. Each has its own template.</summary>
public enum ChatItemType
{
    MyMessage,
    OtherMessage,
    MyRequest,
    OtherRequest,

    /// <summary>A member has joined, left or become the leader.</summary>
    TeamUpdate,

    /// <summary>A team mate has helped the player, who can claim a gift for it.</summary>
    Clicker,
}
