namespace Studio.Backend;

/// <summary>Coins or money that a player has received.</summary>
/// <param name="IsMoney">True if the amount is in US cents, false if it is in coins.</param>
/// <param name="Source">The reason for the grant.</param>
/// <param name="AppId">The app in which it was earned.</param>
/// <param name="On">The time, in Unix seconds.</param>
internal sealed record RewardedGrant(bool IsMoney, int Amount, string Source, long AppId, long On)
{
    /// <summary>The part of the amount that has already been exchanged.</summary>
    public int Spent { get; init; }

    /// <summary>The number of coins that were exchanged for this money.</summary>
    public int Coins { get; init; }
}
