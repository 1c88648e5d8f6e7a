namespace Studio.Game;

/// <summary>A message from the game's makers: news, perhaps with a picture, a gift, and a button that leads on.</summary>
public sealed partial class MOTD
{
    public long Id { get; private set; }

    public DateTime LiveDate { get; private set; }

    public DateTime? ExpiresDate { get; private set; }

    /// <summary>The days that it stays when nothing else is said; below 1 for ever.</summary>
    public int Duration { get; private set; }

    public MOTDTemplateType Template { get; private set; }

    public MOTDActionType ActionType { get; private set; }

    public string Header => GetText(nameof(Header));

    public string Body => GetText(nameof(Body));

    /// <summary>Empty for the page's own text.</summary>
    public string ActionText => GetText(nameof(ActionText));

    public string ActionUrl { get; private set; } = "";

    public string ImageUrl { get; private set; } = "";

    public List<Grant> Grants { get; } = [];

    /// <summary>The gift is given when the message is shown, not by its button.</summary>
    public bool RewardOnOpen { get; private set; }

    public bool ShowRewardsSection { get; private set; }

    public string RewardsLabel => GetText(nameof(RewardsLabel));

    public bool ShowPostedOn { get; private set; }

    /// <summary>Is there also for those who came to the game after it.</summary>
    public bool AlwaysLive { get; private set; }

    public RequirementSet? Requirements { get; private set; }

    public bool IsLive => LiveDate < GameTime.Now;

    public bool IsRelevantToPlayer => AlwaysLive || LiveDate >= GameState.Player.InstallDate?.ToDateTime();

    public bool HasBeenSeen => GameState.Player.SeenMotds.Contains(Id);

    public bool HasBeenRewarded => GameState.Player.RewardedMotds.Contains(Id);

    /// <summary>Its gift waits for the player.</summary>
    public bool HasGift => Grants.Count > 0 && !HasBeenRewarded;

    public bool IsExpired => ExpiresDate is { } end ? end < GameTime.Now : Duration >= 1 && (GameTime.Now - LiveDate).TotalDays > Duration;

    public bool PassesRequirements => Requirements is null || ServiceLocator.Requirements.CheckVisibleAndUnlocked(Requirements, GameState.Player, GameTime.Now);
}
