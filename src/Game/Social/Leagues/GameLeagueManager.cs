namespace Studio.Game;

/// <summary>Takes part in the leagues. Without the league service every call is refused.</summary>
public sealed class GameLeagueManager
{
    /// <summary>Sends league points, and tells whether the service took them.</summary>
    public Task<bool> GivePoints(int points, int baseMultiplier, string logAction) => Task.FromResult(false);

    /// <summary>Sends the points that the league gives for an action.</summary>
    public Task<bool> LogLeagueAction(string action, int baseMultiplier) => Task.FromResult(false);

    public Task<bool> Init() => Task.FromResult(false);

    public Task<bool> RegisterIfRequired() => Task.FromResult(false);

    public void OnSessionStart()
    {
    }
}
