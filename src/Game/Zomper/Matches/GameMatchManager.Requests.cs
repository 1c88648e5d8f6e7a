namespace Studio.Game;

// Requests that go to the match service as they are.
public sealed partial class GameMatchManager
{
    /// <summary>Takes the matches off the list whose end the player has seen, or had a day to see.</summary>
    public async Task<bool> ClearRecentMatches() =>
        (await Service.ClearRecentMatches([.. AllMatches.Values.Where(LobbyScrollerView.IsComplete).Select(match => match.UniqueId)])).Successful;

    /// <summary>Tells the service which matches are counted: until then it lists them, however long ago they ended.</summary>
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
