using System.Threading.RateLimiting;

namespace Studio.Backend;

/// <summary>
/// Limits the number of requests that are handled at the same time for each player. Further ones wait, without delaying the requests of other
/// players.
/// </summary>
internal sealed class PlayerTurns : IDisposable
{
    private const int AtOnce = 4;
    private const int MaxWaiting = 100;
    private readonly PartitionedRateLimiter<long> _players = PartitionedRateLimiter.Create<long, long>(playerId =>
        RateLimitPartition.GetConcurrencyLimiter(playerId, _ => new() { PermitLimit = AtOnce, QueueLimit = MaxWaiting }));

    /// <summary>Waits until the request may be handled. Dispose the result when it is done.</summary>
    public async ValueTask<IDisposable> Wait(long playerId)
    {
        var turn = await _players.AcquireAsync(playerId);
        return turn.IsAcquired ? turn : throw new BadHttpRequestException("The player has too many requests at once", StatusCodes.Status429TooManyRequests);
    }

    public void Dispose() => _players.Dispose();
}
