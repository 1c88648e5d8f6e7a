namespace Studio.Backend;

/// <summary>Sends gift cards to players.</summary>
internal interface IGiftCardPartner
{
    /// <summary>Returns true if the card was sent. Otherwise, the order stays pending until someone checks it.</summary>
    Task<bool> Send(GiftCardOrder order);
}
