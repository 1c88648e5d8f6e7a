namespace Studio.Game;

/// <summary>A member asks the others of the team for help. Who helps gets something, and the member something for each who did.</summary>
public sealed class TeamMemberRequest
{
    public const string RequestTypeCoins = "CoinRequest";

    private static readonly Logger _log = Logger.For<TeamMemberRequest>();

    public string UniqueId { get; private init; } = "";

    /// <summary>The member who asks.</summary>
    public long PlayerId { get; private init; }

    /// <summary>When the request was made, in Unix seconds.</summary>
    public long PostedOn { get; private init; }

    public long ExpiresOn { get; private init; }

    public string Type { get; private init; } = "";

    /// <summary>How many members can help.</summary>
    public int ClickersMax { get; private init; }

    public string GameSpecificMetaData { get; private init; } = "";

    public string GameSpecificUserData { get; private init; } = "";

    /// <summary>The members who have helped, by their ids.</summary>
    public Dictionary<long, RequestClicker> Clickers { get; } = [];

    /// <summary>What each of them gets.</summary>
    public List<Grant> ClickerGrants { get; } = [];

    /// <summary>What the one who asks gets for each of them.</summary>
    public List<Grant> ReceiverGrants { get; } = [];

    /// <summary>Gives null, and says why, for what can't be answered.</summary>
    public static TeamMemberRequest? Parse(Dictionary<string, object?> raw)
    {
        var request = new TeamMemberRequest
        {
            UniqueId = raw.SafeGetString("UniqueId"),
            PlayerId = raw.SafeGetLong("PlayerId"),
            PostedOn = raw.SafeGetLong("PostedOn"),
            ExpiresOn = raw.SafeGetLong("ExpiresOn"),
            Type = raw.SafeGetString("Type"),
            ClickersMax = raw.SafeGetInt("ClickerMax"),
            GameSpecificMetaData = raw.SafeGetString("GameSpecificMetaData"),
            GameSpecificUserData = raw.SafeGetString("GameSpecificUserData"),
        };
        string? problem = request.UniqueId.Length == 0 ? "no unique id was provided"
            : request.PlayerId < 0 ? "player id was not provided"
            : request.PostedOn < 0 ? "posted on time was not provided"
            : request.ExpiresOn < 0 ? "expires on time was not provided"
            : request.Type.Length == 0 ? "no type was provided"
            : request.ClickersMax < 1 ? "no clicker max was provided"
            : !request.ReadClickers(raw) ? "its clickers can't be read"
            : !ParseUtils.ParseGrantList(raw.SafeGetString("ClickerPayload"), request.ClickerGrants) ? "its clicker payload can't be read"
            : !ParseUtils.ParseGrantList(raw.SafeGetString("ReceiverPayload"), request.ReceiverGrants) ? "its receiver payload can't be read"
            : null;
        if (problem is null)
        {
            return request;
        }

        _log.Error($"Failed to parse team member request, {problem}");
        return null;
    }

    private bool ReadClickers(Dictionary<string, object?> raw)
    {
        foreach (object? item in raw.SafeGetList("Clickers") ?? [null])
        {
            if (item is not Dictionary<string, object?> value || RequestClicker.Parse(value) is not { } clicker)
            {
                return false;
            }

            Clickers[clicker.PlayerId] = clicker;
        }

        return true;
    }
}
