using System.Threading.RateLimiting;

namespace Studio.Backend;

/// <summary>Lets a few requests of each player be worked on at once. More of them wait for each other, and not everybody else for them.</summary>
internal sealed class PlayerTurns : IDisposable
{
    private const int AtOnce = 4;
    private const int MaxWaiting = 100;
    private readonly PartitionedRateLimiter<long> _players = PartitionedRateLimiter.Create<long, long>(playerId =>
        RateLimitPartition.GetConcurrencyLimiter(playerId, _ => new() { PermitLimit = AtOnce, QueueLimit = MaxWaiting }));

    /// <summary>Gives what the request holds while it is worked on.</summary>
    public async ValueTask<IDisposable> Wait(long playerId)
    {
        var turn = await _players.AcquireAsync(playerId);
        return turn.IsAcquired ? turn : throw new BadHttpRequestException("The player has too many requests at once", StatusCodes.Status429TooManyRequests);
    }

    public void Dispose() => _players.Dispose();
}
