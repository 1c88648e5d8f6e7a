namespace Studio.Game;

/// <summary>The requested profiles, as far as the service knows the players.</summary>
public sealed class ProfilesReply : ServiceReply
{
    public Dictionary<long, PlayerProfile> Profiles { get; set; } = [];
}
