namespace Studio.Game;

/// <summary>Brings the profiles of those players that the service knows.</summary>
public sealed class ProfilesReply : ServiceReply
{
    public Dictionary<long, PlayerProfile> Profiles { get; set; } = [];
}
