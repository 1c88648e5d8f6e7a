using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A team, without the list of its members.</summary>
internal sealed record TeamRecord(long TeamId, string Name, string Emblem, string Language, int MinLevel, int JoinPolicy)
{
    /// <summary>Every player with a sufficient level can join.</summary>
    public const int OpenPolicy = 0;

    /// <summary>An officer must accept each player.</summary>
    public const int ApprovalPolicy = 1;

    /// <summary>The name without the tag that distinguishes teams with the same name.</summary>
    public string PlainName => Name.LastIndexOf('#') is > 0 and var tag ? Name[..tag] : Name;

    public long RenamedOn { get; init; }

    public int MemberCount { get; init; }

    public int ProgressionScore { get; init; }

    /// <summary>How often members have asked for help in the last week.</summary>
    public int RecentRequests { get; init; }

    /// <summary>The chat room of the team.</summary>
    public ChatRoomInfo Room => new(RoomOf(TeamId), ChatRoomInfo.TeamType) { Language = Language };

    public static string RoomOf(long teamId) => FormattableString.Invariant($"team-{teamId}");

    /// <summary>Returns the data that everyone may see.</summary>
    /// <param name="capacity">The maximum number of members.</param>
    /// <param name="isAwaiting">True if the requesting player has applied to the team.</param>
    /// <param name="mustAsk">True if the requesting player needs an officer's approval, even if the team is open to others.</param>
    public JsonObject ToSummary(int capacity, bool isAwaiting, bool mustAsk) => new()
    {
        ["TeamId"] = TeamId,
        ["TeamName"] = Name,
        ["MemberCount"] = MemberCount,
        ["MemberCapacity"] = capacity,
        ["IsAwaiting"] = isAwaiting,
        ["TeamLanguage"] = Language,
        ["TeamEmblem"] = Emblem,
        ["IsNewbie"] = false,
        ["TeamJoinPolicy"] = mustAsk ? ApprovalPolicy : JoinPolicy,
        ["WeeklyRequestVolume"] = RecentRequests,
        ["MinLevel"] = MinLevel,
        ["TotalProgressionScore"] = ProgressionScore,
    };
}
