namespace Studio.Game;

/// <summary>A goal in an app for which rewarded play pays the player.</summary>
public sealed class RewardedAppOffer
{
    private static readonly Logger _log = Logger.For<RewardedAppOffer>();

    private Dictionary<string, object?> _content = [];

    /// <summary>The app that this offer belongs to.</summary>
    public RewardedApp RewardedApp { get; internal set; } = null!;

    public long AppId => RewardedApp.RewardedAppId;

    public long OfferId { get; private set; }

    public string Description => ServiceNews.GetText(_content, nameof(Description));

    /// <summary>The description in English, for analytics.</summary>
    public string EnglishDescription => _content.SafeGetString(nameof(Description));

    /// <summary>True if the offer must never be shown or completed.</summary>
    public bool Hidden { get; private set; }

    /// <summary>The number of coins that the player earns.</summary>
    public int GrantAmount { get; private set; }

    /// <summary>The time limit, starting when the offer is first shown to the player.</summary>
    public int DurationSeconds { get; private set; }

    public RequirementSet? Requirements { get; private set; }

    /// <summary>The value in US cents.</summary>
    public int Pennies => ServiceLocator.RewardedPlay.Config is { CoinsPerPenny: > 0 and var price } ? GrantAmount / price : 0;

    /// <summary>True if the player can currently see and complete this offer.</summary>
    public bool IsVisible => !Hidden && GameState.RewardedUser?.HasOffers == true && RewardedApp.IsVisible(Requirements);

    /// <summary>Parses an offer. Logs the reason and returns null if it is invalid.</summary>
    public static RewardedAppOffer? Parse(Dictionary<string, object?>? raw)
    {
        var offer = new RewardedAppOffer();
        string? fault = raw is null ? "rewarded app offer - null dictionary" : offer.Read(raw);
        if (fault is null)
        {
            return offer;
        }

        _log.Error("Failed to parse " + fault);
        return null;
    }

    private string? Read(Dictionary<string, object?> raw)
    {
        _content = raw;
        OfferId = raw.SafeGetLong("OfferId");
        Hidden = raw.SafeGetBool("Hidden");
        GrantAmount = raw.SafeGetInt("GrantAmount");
        DurationSeconds = raw.SafeGetInt("DurationSeconds");
        string? fault = OfferId < 1 ? "invalid id"
            : raw.SafeGetString("Description").Length == 0 ? "invalid description"
            : GrantAmount < 1 && !Hidden ? "invalid grant amount"
            : null;
        if (fault is not null)
        {
            return "rewarded app offer - " + fault;
        }

        Requirements = RewardedApp.ReadRequirements(raw, out bool isReadable);
        return isReadable ? null : "requirements for rewarded app offer - was not a dictionary";
    }
}
