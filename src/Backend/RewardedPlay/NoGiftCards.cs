namespace Studio.Backend;

/// <summary>Stands where a partner for gift cards would: it sends nothing, and says so.</summary>
internal sealed class NoGiftCards(ILogger<NoGiftCards> log) : IGiftCardPartner
{
    public Task<bool> Send(GiftCardOrder order)
    {
        log.LogWarning("Gift card order {Order} stays pending, because there is no partner to send gift cards", order.OrderId);
        return Task.FromResult(false);
    }
}
