namespace Studio.Game;

/// <summary>Additional data that is submitted with a turn, such as the text of the opponent's notification and the bot's answer.</summary>
public sealed record TurnNotes
{
    public string TurnDescription { get; init; } = "";

    public string TurnMeta { get; init; } = "";

    /// <summary>The text of the opponent's notification. If it is empty, the service uses a default text in the opponent's language.</summary>
    public string PushNotifText { get; init; } = "";

    public string PushNotifTitle { get; init; } = "";

    /// <summary>The state of the match after the bot's answer, as JSON; empty against people.</summary>
    public string BotTurnData { get; init; } = "";

    /// <summary>How long the bot waits before it answers, in seconds.</summary>
    public int BotTurnDelay { get; init; }

    public string BotNewMoveDescription { get; init; } = "";

    public string BotNextMovePNTitle { get; init; } = "";

    public string BotNextMovePNBody { get; init; } = "";

    /// <summary>True if the bot's answer ends the match.</summary>
    public bool BotNextMoveCompleted { get; init; }

    /// <summary>True if this is the bot's own turn.</summary>
    public bool IsBotTurn { get; init; }

    public string BotMatchCompletedText { get; init; } = "";

    public string BotChatMessagePendingText { get; init; } = "";

    public int BotChatMessageSendDelay { get; init; }

    public IReadOnlyList<ExpiryNotification> ExpiryNotifications { get; init; } = [];
}
