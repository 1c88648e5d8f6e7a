namespace Studio.Game;

/// <summary>What the match service is told beside a turn: words for the other player, and the answer of a bot.</summary>
public sealed record TurnNotes
{
    public string TurnDescription { get; init; } = "";

    public string TurnMeta { get; init; } = "";

    /// <summary>Without words of the game's own the service finds some, in the other player's language.</summary>
    public string PushNotifText { get; init; } = "";

    public string PushNotifTitle { get; init; } = "";

    /// <summary>The match after the bot's answer, as JSON; empty against people.</summary>
    public string BotTurnData { get; init; } = "";

    /// <summary>In seconds.</summary>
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
