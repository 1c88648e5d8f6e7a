namespace Studio.Game;

/// <summary>The ways onto the match screen.</summary>
public sealed partial class ZomperGameManager
{
    /// <summary>Opens a match. Without a match screen nothing is shown.</summary>
    public Task BeginPlayMatch(string matchUniqueId, string source)
    {
        _log.Info($"There is no screen yet for match {matchUniqueId} ({source})");
        return Task.CompletedTask;
    }
}
