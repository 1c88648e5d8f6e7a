namespace Studio.Game;

/// <summary>A match as sent by the match service. Local matches are converted to this class, so that screens can treat all matches alike.</summary>
public sealed partial class Match
{
    public const string MatchStatus_Init = "Init";
    public const string MatchStatus_InProgress = "InProgress";
    public const string MatchStatus_Complete = "Complete";

    public string UniqueId { get; set; } = "";

    public string Status { get; set; } = "";

    public string FormatName { get; set; } = "Default";

    public FormatConfiguration? FormatConfiguration { get; set; }

    public string Locale { get; set; } = "";

    /// <summary>How the match was created, for example "random" or "rematch".</summary>
    public string Source { get; set; } = "";

    public string QueueName { get; set; } = "";

    public string Difficulty { get; set; } = "";

    /// <summary>Custom data that the game has stored with the match.</summary>
    public string GameMeta { get; set; } = "";

    public string Level { get; set; } = "";

    public List<long> Players { get; } = [];

    /// <summary>The player who created the match.</summary>
    public long CreatedBy { get; set; }

    /// <summary>The player whose turn it is.</summary>
    public long ActivePlayer { get; set; }

    public int TurnCount { get; set; }

    /// <summary>When the match was created. All times of the match are in Unix seconds.</summary>
    public long CreatedOn { get; set; }

    public long LastMoveOn { get; set; }

    public long FinishedOn { get; set; }

    /// <summary>When the player whose turn it is forfeits the match.</summary>
    public long PlayerForfeitsOn { get; set; }

    public string LastMoveShortDescription { get; set; } = "";

    public string LastMoveMeta { get; set; } = "";

    public string GameEndDescription { get; set; } = "";

    /// <summary>The winners of a finished match. The id 0 means a draw.</summary>
    public List<long> WinningPlayers { get; } = [];

    public bool Conceded { get; set; }

    public long ConcededBy { get; set; }

    public bool TimedOut { get; set; }

    public bool CanBeExpired { get; set; }

    public bool IsActiveMatch { get; set; }

    /// <summary>True while the other seat is free.</summary>
    public bool HasQueuedForPartner { get; set; }

    public bool IsRematch { get; set; }

    public string InvitationId { get; set; } = "";

    public bool WasSilentInvite { get; set; }

    public int StakesAmount { get; set; }

    /// <summary>How each possible result would change the players' ratings.</summary>
    public MatchStakes? Stakes { get; set; }

    /// <summary>The stakes that each player has paid.</summary>
    public Dictionary<long, long> DepositedStakes { get; } = [];

    public int MessageCount { get; set; }

    public List<MatchUserMessage> ChatMessages { get; } = [];

    public ChatRoomMembership? ChatRoom { get; set; }

    public StorageUrl? ReadStorageURL { get; set; }

    public StorageUrl? WriteStorageURL { get; set; }

    /// <summary>True if the opponent is a bot.</summary>
    public bool IsBotMatch { get; set; }

    public long LastBotMoveOn { get; set; }

    public long BotActsOn { get; set; }

    public string BotMatchChatText { get; set; } = "";

    public long BotMatchChatSendTime { get; set; }

    /// <summary>The bot's answer, which is already known but happens later.</summary>
    public MatchPendingBotTurn? PendingTurn { get; set; }

    /// <summary>True if the screens have been notified that the bot is playing. Reset with the next update of the match.</summary>
    public bool IsBotTurnActive { get; set; }

    /// <summary>The state of the match in the service's format: JSON, encoded as a JSON string.</summary>
    public string SerializedGameState { get; set; } = "";

    /// <summary>The state of the match, or null until it has started.</summary>
    public MatchGameState? DeserializedGameState { get; set; }

    /// <summary>The underlying local match, or null for matches of the service.</summary>
    public LocalMatch? LocalMatch { get; set; }
}
