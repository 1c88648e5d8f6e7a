namespace Studio.Game;

// Whom a player belongs to. The lists are told only to the player.
public sealed partial class PlayerProfile
{
    /// <summary>The player's team; 0 or less for none.</summary>
    public long GuildId { get; set; }

    public string GuildEmblem { get; set; } = "";

    /// <summary>The tier of the league that the player is in; empty for none.</summary>
    public string CurrentLeague { get; set; } = "";

    /// <summary>The season that the profile is from.</summary>
    public int LeagueSeason { get; private init; }

    /// <summary>What the player has earned in that season.</summary>
    public int LeaguePoints { get; private init; }

    /// <summary>How the last seasons ended that the player has not seen the end of.</summary>
    public List<LeagueReward> LeagueRewards { get; private init; } = [];

    /// <summary>The devices that notifications go to.</summary>
    public List<PushNotificationToken> PushNotificationTokens { get; private init; } = [];

    /// <summary>Somebody has brought the player to the game.</summary>
    public bool HasAttributedInstall { get; private init; }

    /// <summary>The players whom this one has brought, and was not rewarded for yet.</summary>
    public List<long> ClaimableInstallAttributions { get; private init; } = [];

    public int FollowerCount { get; private init; }

    /// <summary>The players who follow this one; some of them, if there are many.</summary>
    public List<long> FollowerPlayerIds { get; private init; } = [];

    public List<long> FollowingPlayerIds { get; private init; } = [];

    public SocialNetworkSettings? SNSettings { get; set; }

    /// <summary>Null for who has not registered for teams.</summary>
    public TeamMemberState? TeamState { get; set; }
}
