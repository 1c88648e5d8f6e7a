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

    public List<long> Players { get; } = [];

    /// <summary>The player who began the match.</summary>
    public long CreatedBy { get; set; }

    /// <summary>Whose turn it is.</summary>
    public long ActivePlayer { get; set; }

    public int TurnCount { get; set; }

    /// <summary>In Unix seconds.</summary>
    public long LastMoveOn { get; set; }

    /// <summary>Of a complete match. The id 0 marks a draw.</summary>
    public List<long> WinningPlayers { get; } = [];

    public bool IsBotMatch { get; set; }

    public bool Conceded { get; set; }

    public long ConcededBy { get; set; }

    public bool TimedOut { get; set; }

    public bool CanBeExpired { get; set; }

    public int StakesAmount { get; set; }

    /// <summary>The match's game record; null until the match has started.</summary>
    public MatchGameState? DeserializedGameState { get; set; }

    /// <summary>Set for a match that is played on this device only.</summary>
    public LocalMatch? LocalMatch { get; set; }
}
