namespace Studio.Game;

/// <summary>A promotion of another game, with a gift for players who open its page.</summary>
public sealed class XPromo
{
    private static readonly Logger _log = Logger.For<XPromo>();

    public long Id { get; private set; }

    /// <summary>The other game's id, for analytics.</summary>
    public long ToAppId { get; private set; }

    public DateTime StartDate { get; private set; }

    public DateTime EndDate { get; private set; }

    /// <summary>The layout of the dialog.</summary>
    public string Prefab { get; private set; } = "";

    public string ActionUrl { get; private set; } = "";

    public string SplashImage { get; private set; } = "";

    public string TitleText { get; private set; } = "";

    public string HeaderText1 { get; private set; } = "";

    public string HeaderText2 { get; private set; } = "";

    public string RewardPrefix { get; private set; } = "";

    public string RewardSuffix { get; private set; } = "";

    public string RewardCTA { get; private set; } = "";

    public string ButtonText { get; private set; } = "";

    /// <summary>How long the promotion pauses after it was shown.</summary>
    public int CooldownSeconds { get; private set; }

    /// <summary>The ISO codes of the countries where the promotion is shown. Empty for all countries.</summary>
    public List<string> Countries { get; } = [];

    public List<Grant> Grants { get; } = [];

    public RequirementSet? Requirements { get; private set; }

    public bool IsLive => StartDate < GameTime.Now && GameTime.Now < EndDate;

    /// <summary>Returns null if the promotion can't be shown, and logs the reason.</summary>
    public static XPromo? Parse(Dictionary<string, object?> raw)
    {
        var promo = new XPromo();
        return ServiceNews.Parse(promo, () => promo.Read(raw), _log);
    }

    public bool IsCountryAllowed() => Countries.Count == 0 || (GameState.GeoIp is { } place && Countries.Contains(place.CountryIso));

    private string? Read(Dictionary<string, object?> raw)
    {
        long start = raw.SafeGetLong("StartTime");
        long end = raw.SafeGetLong("EndTime");
        string payload = raw.SafeGetString("JsonPayload");
        (Id, ToAppId) = (raw.SafeGetLong("Id"), raw.SafeGetLong("ToAppId"));
        if (start < 1 || end < 1 || Id < 1 || payload.Length == 0)
        {
            return "Failed to parse XPromo, missing " + (start < 1 ? "live date" : end < 1 ? "end date" : Id < 1 ? "id" : "JSON payload");
        }

        (StartDate, EndDate) = (DateTime.UnixEpoch.AddSeconds(start), DateTime.UnixEpoch.AddSeconds(end));
        return Json.ReadObject(payload) is { } content ? ReadContent(content) : $"payload was messed up {Id} - {payload}";
    }

    /// <summary>Returns an error message if the content is incomplete or the link isn't a safe web page, otherwise null.</summary>
    private string? ReadContent(Dictionary<string, object?> raw)
    {
        (Prefab, ActionUrl, SplashImage) = (raw.SafeGetString("Prefab"), raw.SafeGetString("ActionUrl"), raw.SafeGetString("SplashImage"));
        if (Prefab.Length == 0 || !WebPage.IsSafe(ActionUrl) || SplashImage.Length == 0)
        {
            return $"Failed to deserialize Xpromo - no {(Prefab.Length == 0 ? "prefab" : SplashImage.Length == 0 ? "splash image" : "action url")} was present";
        }

        (TitleText, HeaderText1, HeaderText2) = (raw.SafeGetString("TitleText"), raw.SafeGetString("HeaderText1"), raw.SafeGetString("HeaderText2"));
        (RewardPrefix, RewardSuffix, RewardCTA) = (raw.SafeGetString("RewardPrefix"), raw.SafeGetString("RewardSuffix"), raw.SafeGetString("RewardCTA"));
        (ButtonText, CooldownSeconds) = (raw.SafeGetString("ButtonText"), raw.SafeGetInt("CooldownSeconds"));
        Countries.AddRange((raw.SafeGetList("Countries") ?? []).OfType<string>().Where(country => country.Length > 0));
        var rewards = raw.SafeGetList("Rewards") ?? [];
        foreach (var reward in rewards.OfType<Dictionary<string, object?>>())
        {
            Requirements = reward.SafeGetDict("Requirements") is { } requirements ? RequirementSet.Parse(requirements) : Requirements;
        }

        return ServiceNews.ReadGifts(rewards, "grantSubjectId", "grantAmount", Id, Grants);
    }
}
