namespace Studio.Game;

/// <summary>What the match service is told beside a turn: words for the other player, and the answer of a bot.</summary>
public sealed record TurnNotes
{
    public string TurnDescription { get; init; } = "";

    public string TurnMeta { get; init; } = "";

    /// <summary>The text of the other player's notification. If it is empty, the service finds one in that player's language.</summary>
    public string PushNotifText { get; init; } = "";

    public string PushNotifTitle { get; init; } = "";

    /// <summary>The match after the bot's answer, as JSON; empty against people.</summary>
    public string BotTurnData { get; init; } = "";

    /// <summary>How long the bot takes for its turn, in seconds.</summary>
    public int BotTurnDelay { get; init; }

    public string BotNewMoveDescription { get; init; } = "";

    public string BotNextMovePNTitle { get; init; } = "";

    public string BotNextMovePNBody { get; init; } = "";

    /// <summary>The bot's answer ends the match.</summary>
    public bool BotNextMoveCompleted { get; init; }

    /// <summary>The turn is the bot's own.</summary>
    public bool IsBotTurn { get; init; }

    public string BotMatchCompletedText { get; init; } = "";

    public string BotChatMessagePendingText { get; init; } = "";

    public int BotChatMessageSendDelay { get; init; }

    public IReadOnlyList<ExpiryNotification> ExpiryNotifications { get; init; } = [];
}
