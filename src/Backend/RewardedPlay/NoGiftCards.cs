namespace Studio.Backend;

/// <summary>Used while there is no partner for gift cards. It sends nothing and logs a warning.</summary>
internal sealed class NoGiftCards(ILogger<NoGiftCards> log) : IGiftCardPartner
{
    public Task<bool> Send(GiftCardOrder order)
    {
        log.LogWarning("Gift card order {Order} stays pending, because there is no partner to send gift cards", order.OrderId);
        return Task.FromResult(false);
    }
}
