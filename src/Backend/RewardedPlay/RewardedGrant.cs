namespace Studio.Backend;

/// <summary>Coins or money that a player got.</summary>
/// <param name="IsMoney">The amount is in US cents, otherwise in coins.</param>
/// <param name="Source">What for.</param>
/// <param name="AppId">Where.</param>
/// <param name="On">In Unix seconds.</param>
internal sealed record RewardedGrant(bool IsMoney, int Amount, string Source, long AppId, long On)
{
    /// <summary>How much of the reward was exchanged already.</summary>
    public int Spent { get; init; }

    /// <summary>The coins that the money was made of.</summary>
    public int Coins { get; init; }
}
