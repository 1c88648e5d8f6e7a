namespace Studio.Game;

// Requests that go to the match service as they are.
public sealed partial class GameMatchManager
{
    public async Task<bool> ClearRecentMatches() => Service is { } service && (await service.ClearRecentMatches()).Successful;

    public async Task<bool> BlockPlayer(long playerId) => Service is { } service && (await service.BlockPlayer(playerId)).Successful;

    public async Task<bool> UnblockPlayer(long playerId) => Service is { } service && (await service.UnblockPlayer(playerId)).Successful;

    public async Task<bool> ExtendMatch(Match match, int extendBy, string extendReason) =>
        Service is { } service && (await service.ExtendMatch(match.UniqueId, extendBy, extendReason, GenerateExpiryMessages(match))).Successful;

    public async Task<bool> RegisterForMatches() =>
        Service is { } service && await service.RegisterForMatches(MainMatchmakingQueue, Player.DefaultMatchMakingScore);
}
