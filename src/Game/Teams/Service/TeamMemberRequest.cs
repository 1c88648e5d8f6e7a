namespace Studio.Game;

/// <summary>A member's request for help. Each helper gets a reward, and the member gets a gift for each helper.</summary>
public sealed class TeamMemberRequest
{
    public const string RequestTypeCoins = "CoinRequest";

    private static readonly Logger _log = Logger.For<TeamMemberRequest>();

    public string UniqueId { get; private init; } = "";

    /// <summary>The member who asks for help.</summary>
    public long PlayerId { get; private init; }

    /// <summary>When the request was created, in Unix seconds.</summary>
    public long PostedOn { get; private init; }

    public long ExpiresOn { get; private init; }

    public string Type { get; private init; } = "";

    /// <summary>The maximum number of helpers.</summary>
    public int ClickersMax { get; private init; }

    public string GameSpecificMetaData { get; private init; } = "";

    public string GameSpecificUserData { get; private init; } = "";

    /// <summary>The helpers by player id.</summary>
    public Dictionary<long, RequestClicker> Clickers { get; } = [];

    /// <summary>The reward for each helper.</summary>
    public List<Grant> ClickerGrants { get; } = [];

    /// <summary>The gift that the member gets for each helper.</summary>
    public List<Grant> ReceiverGrants { get; } = [];

    /// <summary>Returns null and logs the reason if the request is invalid.</summary>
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
