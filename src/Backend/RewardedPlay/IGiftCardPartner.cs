namespace Studio.Backend;

/// <summary>Sends gift cards to players.</summary>
internal interface IGiftCardPartner
{
    /// <summary>Tells whether the card is on its way. Otherwise the order waits for somebody who looks at it.</summary>
    Task<bool> Send(GiftCardOrder order);
}
