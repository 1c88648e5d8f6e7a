namespace Studio.Game;

// The player's team, league, devices and followers. The lists are only sent to the player.
public sealed partial class PlayerProfile
{
    /// <summary>The id of the player's team. 0 or less if there is none.</summary>
    public long GuildId { get; set; }

    public string GuildEmblem { get; set; } = "";

    /// <summary>The tier of the player's league. Empty if there is none.</summary>
    public string CurrentLeague { get; set; } = "";

    /// <summary>The league season for which the profile was loaded.</summary>
    public int LeagueSeason { get; private init; }

    /// <summary>The points that the player has earned in that season.</summary>
    public int LeaguePoints { get; private init; }

    /// <summary>The results of finished seasons that the player hasn't seen yet.</summary>
    public List<LeagueReward> LeagueRewards { get; private init; } = [];

    /// <summary>The devices that receive push notifications.</summary>
    public List<PushNotificationToken> PushNotificationTokens { get; private init; } = [];

    /// <summary>Whether the player was invited to the game by another player.</summary>
    public bool HasAttributedInstall { get; private init; }

    /// <summary>The players invited by this one for whom the reward hasn't been claimed yet.</summary>
    public List<long> ClaimableInstallAttributions { get; private init; } = [];

    public int FollowerCount { get; private init; }

    /// <summary>The players who follow this one. Incomplete if there are many.</summary>
    public List<long> FollowerPlayerIds { get; private init; } = [];

    public List<long> FollowingPlayerIds { get; private init; } = [];

    public SocialNetworkSettings? SNSettings { get; set; }

    /// <summary>Null if the player hasn't registered for teams.</summary>
    public TeamMemberState? TeamState { get; set; }
}
