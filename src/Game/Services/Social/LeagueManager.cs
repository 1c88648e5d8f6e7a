namespace Studio.Game;

/// <summary>What the social service tells of the player's league.</summary>
public sealed class LeagueManager
{
    public bool IsEnabled { get; set; }

    public string CurrentLeague { get; set; } = "";
}
