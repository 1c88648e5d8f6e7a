namespace Studio.Game;

/// <summary>A bot's turn that is already known, but only happens at a given time.</summary>
public sealed class MatchPendingBotTurn
{
    /// <summary>When the bot moves, in Unix seconds.</summary>
    public long HappensOn { get; init; }

    /// <summary>The state of the match after the turn.</summary>
    public required MatchGameState NewGameState { get; init; }

    public string BotNewMoveDescription { get; init; } = "";

    public string BotNextMovePNTitle { get; init; } = "";

    public string BotNextMovePNBody { get; init; } = "";

    /// <summary>True if the turn ends the match.</summary>
    public bool BotNextMoveCompleted { get; init; }

    public string BotMatchCompletedText { get; init; } = "";

    public string BotChatMessagePendingText { get; init; } = "";

    public long BotMatchChatSendTime { get; init; }
}
