namespace Studio.Game;

/// <summary>A tab of the team dialog that shows data of the player's team.</summary>
public interface ITeamTab
{
    /// <summary>Called when the team has changed or was refreshed.</summary>
    void OnTeamUpdated();
}
