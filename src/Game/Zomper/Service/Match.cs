namespace Studio.Game;

/// <summary>A match as the match service tells it. Screens see the matches of the device the same way.</summary>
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

    /// <summary>How the match came about.</summary>
    public string Source { get; set; } = "";

    public string QueueName { get; set; } = "";

    public string Difficulty { get; set; } = "";

    /// <summary>What the game has written to the match.</summary>
    public string GameMeta { get; set; } = "";

    public string Level { get; set; } = "";

    public List<long> Players { get; } = [];

    /// <summary>The player who began the match.</summary>
    public long CreatedBy { get; set; }

    /// <summary>The player whose turn it is.</summary>
    public long ActivePlayer { get; set; }

    public int TurnCount { get; set; }

    /// <summary>When the match was made, in Unix seconds like all its times.</summary>
    public long CreatedOn { get; set; }

    public long LastMoveOn { get; set; }

    public long FinishedOn { get; set; }

    /// <summary>The time at which the service gives up waiting.</summary>
    public long PlayerForfeitsOn { get; set; }

    public string LastMoveShortDescription { get; set; } = "";

    public string LastMoveMeta { get; set; } = "";

    public string GameEndDescription { get; set; } = "";

    /// <summary>The winners of a complete match. The id 0 marks a draw.</summary>
    public List<long> WinningPlayers { get; } = [];

    public bool Conceded { get; set; }

    public long ConcededBy { get; set; }

    public bool TimedOut { get; set; }

    public bool CanBeExpired { get; set; }

    public bool IsActiveMatch { get; set; }

    /// <summary>The other seat is still free.</summary>
    public bool HasQueuedForPartner { get; set; }

    public bool IsRematch { get; set; }

    public string InvitationId { get; set; } = "";

    public bool WasSilentInvite { get; set; }

    public int StakesAmount { get; set; }

    /// <summary>What an end would change in the players' scores.</summary>
    public MatchStakes? Stakes { get; set; }

    /// <summary>What each player has paid of the stakes.</summary>
    public Dictionary<long, long> DepositedStakes { get; } = [];

    public int MessageCount { get; set; }

    public List<MatchUserMessage> ChatMessages { get; } = [];

    public ChatRoomMembership? ChatRoom { get; set; }

    public StorageUrl? ReadStorageURL { get; set; }

    public StorageUrl? WriteStorageURL { get; set; }

    /// <summary>The opponent is a bot of the service.</summary>
    public bool IsBotMatch { get; set; }

    public long LastBotMoveOn { get; set; }

    public long BotActsOn { get; set; }

    public string BotMatchChatText { get; set; } = "";

    public long BotMatchChatSendTime { get; set; }

    /// <summary>The bot's answer, which the service holds back for a while.</summary>
    public MatchPendingBotTurn? PendingTurn { get; set; }

    /// <summary>The game has told of the bot's turn. It lasts until the next news of the match.</summary>
    public bool IsBotTurnActive { get; set; }

    /// <summary>The match's game record as it travels: its JSON, quoted as a JSON text.</summary>
    public string SerializedGameState { get; set; } = "";

    /// <summary>The match's game record; null until the match has started.</summary>
    public MatchGameState? DeserializedGameState { get; set; }

    /// <summary>Set for a match that is played on this device only.</summary>
    public LocalMatch? LocalMatch { get; set; }
}
