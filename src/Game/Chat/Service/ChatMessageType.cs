namespace Studio.Game;

/// <summary>The types of chat messages.</summary>
public enum ChatMessageType
{
    UserMessage,

    /// <summary>Some data in the game is outdated.</summary>
    DataUpdate,
    PresenceUpdate,
    TeamUpdate,
    RequestUpdate,
    GamePlayUpdate,

    /// <summary>A canned message, which each reader sees in their own language.</summary>
    UserLocalizedTypedMessage,
}
