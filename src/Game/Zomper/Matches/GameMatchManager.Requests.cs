namespace Studio.Game;

// Simple requests to the match service.
public sealed partial class GameMatchManager
{
    /// <summary>Removes finished matches from the list if the player has seen their end, or if they ended more than a day ago.</summary>
    public async Task<bool> ClearRecentMatches() =>
        (await Service.ClearRecentMatches([.. AllMatches.Values.Where(LobbyScrollerView.IsComplete).Select(match => match.UniqueId)])).Successful;

    /// <summary>Reports counted matches to the service, which lists them until then, however long ago they ended.</summary>
    public async Task TellCountedEnds()
    {
        if (Service is { Enabled: true } service
            && service.UncountedEnds.Where(IsDone).ToList() is { Count: > 0 } counted
            && (await service.NoteEnds(counted)).Successful)
        {
            service.UncountedEnds.ExceptWith(counted);
        }

        bool IsDone(string matchId) => GameState.Player.ResolvedMatches.Contains(matchId) || AllMatches.GetValueOrDefault(matchId) is { WasCancelled: true };
    }

    public async Task<bool> BlockPlayer(long playerId) => (await Service.BlockPlayer(playerId)).Successful;

    public async Task<bool> UnblockPlayer(long playerId) => (await Service.UnblockPlayer(playerId)).Successful;

    public async Task<bool> ExtendMatch(Match match, int extendBy, string extendReason) =>
        (await Service.ExtendMatch(match.UniqueId, extendBy, extendReason, GenerateExpiryMessages(match))).Successful;

    public async Task<bool> RegisterForMatches() =>
        await Service.RegisterForMatches(MainMatchmakingQueue, Player.DefaultMatchMakingScore);
}
