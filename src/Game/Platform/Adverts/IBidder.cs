namespace Studio.Game;

/// <summary>A buyer of showings who names a price before the auction.</summary>
public interface IBidder
{
    void Start(string appId, bool isTest);

    /// <summary>Tells the buyer something about the player's situation.</summary>
    void SetAttribute(string name, string value);

    /// <summary>Asks for a price. The answer comes later, or never.</summary>
    /// <param name="slot">What is for sale, as the buyer names it.</param>
    Task<Bid> Ask(AdFormat format, string slot, int width, int height);
}
