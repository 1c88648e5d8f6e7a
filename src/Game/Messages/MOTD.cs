namespace Studio.Game;

/// <summary>A message of the day from the developers: news, optionally with a picture, a gift and an action button.</summary>
public sealed partial class MOTD
{
    public long Id { get; private set; }

    public DateTime LiveDate { get; private set; }

    public DateTime? ExpiresDate { get; private set; }

    /// <summary>The number of days that the message is shown if it has no end date. Below 1 means forever.</summary>
    public int Duration { get; private set; }

    public MOTDTemplateType Template { get; private set; }

    public MOTDActionType ActionType { get; private set; }

    public string Header => GetText(nameof(Header));

    public string Body => GetText(nameof(Body));

    /// <summary>Empty to use the default text of the page.</summary>
    public string ActionText => GetText(nameof(ActionText));

    public string ActionUrl { get; private set; } = "";

    public string ImageUrl { get; private set; } = "";

    public List<Grant> Grants { get; } = [];

    /// <summary>True if the gift is granted when the message is shown, and not by its button.</summary>
    public bool RewardOnOpen { get; private set; }

    public bool ShowRewardsSection { get; private set; }

    public string RewardsLabel => GetText(nameof(RewardsLabel));

    public bool ShowPostedOn { get; private set; }

    /// <summary>True if the message is also shown to players who installed the game after it was published.</summary>
    public bool AlwaysLive { get; private set; }

    public RequirementSet? Requirements { get; private set; }

    public bool IsLive => LiveDate < GameTime.Now;

    public bool IsRelevantToPlayer => AlwaysLive || LiveDate >= GameState.Player.InstallDate?.ToDateTime();

    public bool HasBeenSeen => GameState.Player.SeenMotds.Contains(Id);

    public bool HasBeenRewarded => GameState.Player.RewardedMotds.Contains(Id);

    /// <summary>True if the gift hasn't been claimed yet.</summary>
    public bool HasGift => Grants.Count > 0 && !HasBeenRewarded;

    public bool IsExpired => ExpiresDate is { } end ? end < GameTime.Now : Duration >= 1 && (GameTime.Now - LiveDate).TotalDays > Duration;

    public bool PassesRequirements => Requirements is null || ServiceLocator.Requirements.CheckVisibleAndUnlocked(Requirements, GameState.Player, GameTime.Now);
}
