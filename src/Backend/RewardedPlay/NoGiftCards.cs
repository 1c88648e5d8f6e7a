namespace Studio.Backend;

/// <summary>Stands where a partner for gift cards would: it sends nothing, and says so.</summary>
internal sealed class NoGiftCards(ILogger<NoGiftCards> log) : IGiftCardPartner
{
    public Task<bool> Send(GiftCardOrder order)
    {
        log.LogWarning("Gift card order {Order} waits: there is no partner that sends any", order.OrderId);
        return Task.FromResult(false);
    }
}
