using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A team without its members.</summary>
internal sealed record TeamRecord(long TeamId, string Name, string Emblem, string Language, int MinLevel, int JoinPolicy)
{
    /// <summary>Everybody who is good enough can come in.</summary>
    public const int OpenPolicy = 0;

    /// <summary>An officer has to let players in.</summary>
    public const int ApprovalPolicy = 1;

    /// <summary>The name without the tag that tells teams of one name apart.</summary>
    public string PlainName => Name.LastIndexOf('#') is > 0 and var tag ? Name[..tag] : Name;

    public long RenamedOn { get; init; }

    public int MemberCount { get; init; }

    public int ProgressionScore { get; init; }

    /// <summary>How often members have asked for help within a week.</summary>
    public int RecentRequests { get; init; }

    /// <summary>The room in which the team's members talk.</summary>
    public ChatRoomInfo Room => new(RoomOf(TeamId), ChatRoomInfo.TeamType) { Language = Language };

    public static string RoomOf(long teamId) => FormattableString.Invariant($"team-{teamId}");

    /// <summary>What everybody may see.</summary>
    /// <param name="capacity">So many can be in it.</param>
    /// <param name="isAwaiting">Who looks has asked to come in.</param>
    /// <param name="mustAsk">Who looks can't just come in, though others could.</param>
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
