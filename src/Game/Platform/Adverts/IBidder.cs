namespace Studio.Game;

/// <summary>A buyer of ad impressions that bids before the auction.</summary>
public interface IBidder
{
    void Start(string appId, bool isTest);

    /// <summary>Sets an attribute that describes the player's session.</summary>
    void SetAttribute(string name, string value);

    /// <summary>Requests a bid. The response may take a while, or never arrive.</summary>
    /// <param name="slot">The buyer's id of the ad slot.</param>
    Task<Bid> Ask(AdFormat format, string slot, int width, int height);
}
