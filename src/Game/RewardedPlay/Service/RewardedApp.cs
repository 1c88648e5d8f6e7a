namespace Studio.Game;

/// <summary>An app with offers that players can complete. This game is one of them.</summary>
public sealed class RewardedApp
{
    private static readonly Logger _log = Logger.For<RewardedApp>();

    public long RewardedAppId { get; private set; }

    public string RewardedAppName { get; private set; } = "";

    /// <summary>The app's id at this game's publisher.</summary>
    public long PelloMarAppId { get; private set; }

    /// <summary>The tracking link that opens the app and tells its publisher where the player came from.</summary>
    public string AndroidClickUrl { get; private set; } = "";

    public List<RewardedAppOffer> AppOffers { get; } = [];

    public RequirementSet? Requirements { get; private set; }

    public bool IsOwn => PelloMarAppId == GameConstants.AppId;

    /// <summary>The app's offers that are currently visible to the player.</summary>
    public IEnumerable<RewardedAppOffer> VisibleOffers =>
        IsVisible(Requirements) ? AppOffers.Where(offer => offer.IsVisible && !ServiceLocator.RewardedPlay.IsMissed(offer)) : [];

    /// <summary>Parses an app. Logs the reason and returns null if it is invalid. Skips invalid offers.</summary>
    public static RewardedApp? Parse(Dictionary<string, object?>? raw)
    {
        var app = new RewardedApp();
        string? fault = raw is null ? "rewarded app - null dictionary" : app.Read(raw);
        if (fault is null)
        {
            return app;
        }

        _log.Error("Failed to parse " + fault);
        return null;
    }

    internal static bool IsVisible(RequirementSet? requirements) =>
        ServiceLocator.Requirements.CheckVisibility(requirements, GameState.Player, GameTime.Now).Successful;

    /// <summary>Reads requirements, which are stored as a JSON string. Returns null if there are none.</summary>
    internal static RequirementSet? ReadRequirements(Dictionary<string, object?> raw, out bool isReadable)
    {
        string text = raw.SafeGetString("Requirements");
        var requirements = text.Length == 0 ? null : Json.ReadObject(text);
        isReadable = text.Length == 0 || requirements is not null;
        return requirements is null ? null : RequirementSet.Parse(requirements);
    }

    private string? Read(Dictionary<string, object?> raw)
    {
        RewardedAppId = raw.SafeGetLong("AppId");
        RewardedAppName = raw.SafeGetString("AppDisplayName");
        PelloMarAppId = raw.SafeGetLong("PelloMarAppId", -1);
        AndroidClickUrl = raw.SafeGetString("AndroidClickUrl");
        string? fault = RewardedAppId < 1 ? "invalid id"
            : RewardedAppName.Length == 0 ? "invalid name"
            : raw.SafeGetString("IOSBundleName").Length == 0 ? "invalid ios bundle name"
            : raw.SafeGetString("AndroidBundleName").Length == 0 ? "invalid android bundle name"
            : null;
        if (fault is not null)
        {
            return "rewarded app - " + fault;
        }

        if (AndroidClickUrl.Length == 0)
        {
            _log.Error("Failed to parse rewarded app - invalid android click url");
        }

        foreach (object? entry in raw.SafeGetList("Offers") ?? [])
        {
            if (RewardedAppOffer.Parse(entry as Dictionary<string, object?>) is { } offer)
            {
                offer.RewardedApp = this;
                AppOffers.Add(offer);
            }
        }

        Requirements = ReadRequirements(raw, out bool isReadable);
        return isReadable ? null : "requirements for rewarded app - was not a dictionary";
    }
}
