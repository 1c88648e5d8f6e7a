namespace Studio.Game;

/// <summary>The client of the social service. So far only its leagues are known, and they are closed.</summary>
public sealed class SocialManager
{
    public LeagueManager Leagues { get; } = new();

    public MatchManager Matches { get; } = new();
}
