namespace Studio.Game;

/// <summary>What an item of the chat is.</summary>
public enum ChatMessageType
{
    UserMessage,

    /// <summary>The game's copy of a record is old.</summary>
    DataUpdate,
    PresenceUpdate,
    TeamUpdate,
    RequestUpdate,
    GamePlayUpdate,

    /// <summary>Words that each reader gets in their own language.</summary>
    UserLocalizedTypedMessage,
}
