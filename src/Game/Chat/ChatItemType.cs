namespace Studio.Game;

/// <summary>The kinds of entries in the team's chat, each of which has a look of its own.</summary>
public enum ChatItemType
{
    MyMessage,
    OtherMessage,
    MyRequest,
    OtherRequest,

    /// <summary>News of the team: who has come, gone, or leads it now.</summary>
    TeamUpdate,

    /// <summary>A team mate has helped the player, who can take something for it.</summary>
    Clicker,
}
