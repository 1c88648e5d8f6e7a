namespace Studio.Game;

/// <summary>The result of a payment in the simulated store.</summary>
public enum StoreAnswer
{
    Pays,
    Declines,

    /// <summary>The payment is delayed, for example because it is made in cash.</summary>
    Defers,

    /// <summary>The connection fails before anything is paid.</summary>
    Breaks,

    /// <summary>The player already has this subscription.</summary>
    IsOwned,
}
