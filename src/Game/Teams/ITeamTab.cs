namespace Studio.Game;

/// <summary>A tab of the team dialog that shows something of the player's team.</summary>
public interface ITeamTab
{
    /// <summary>The team has changed, or was sent anew.</summary>
    void OnTeamUpdated();
}
