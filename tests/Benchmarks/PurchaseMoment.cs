namespace Studio.Benchmarks;

/// <summary>When a game that buys something is killed.</summary>
internal enum PurchaseMoment
{
    Tapped,
    Asked,
    Paying,

    /// <summary>The player has just read that it is paid.</summary>
    Told,

    /// <summary>The store has the money, and the game has not heard of it.</summary>
    Paid,

    /// <summary>In the middle of the command that gives the goods.</summary>
    Giving,
    Saved,
    Finished,
    Celebrating,

    /// <summary>At any time after the player has agreed to pay.</summary>
    Sometime,
}
