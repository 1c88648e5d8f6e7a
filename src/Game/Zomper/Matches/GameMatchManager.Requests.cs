namespace Studio.Game;

// Requests that go to the match service as they are.
public sealed partial class GameMatchManager
{
    public async Task<bool> ClearRecentMatches() => (await Service.ClearRecentMatches()).Successful;

    public async Task<bool> BlockPlayer(long playerId) => (await Service.BlockPlayer(playerId)).Successful;

    public async Task<bool> UnblockPlayer(long playerId) => (await Service.UnblockPlayer(playerId)).Successful;

    public async Task<bool> ExtendMatch(Match match, int extendBy, string extendReason) =>
        (await Service.ExtendMatch(match.UniqueId, extendBy, extendReason, GenerateExpiryMessages(match))).Successful;

    public async Task<bool> RegisterForMatches() =>
        await Service.RegisterForMatches(MainMatchmakingQueue, Player.DefaultMatchMakingScore);
}
