namespace Studio.Benchmarks;

/// <summary>The moment of a purchase at which the game is killed.</summary>
internal enum PurchaseMoment
{
    Tapped,
    Asked,
    Paying,

    /// <summary>The player has just read that the payment was successful.</summary>
    Told,

    /// <summary>The store has the money, but the game doesn't know yet.</summary>
    Paid,

    /// <summary>In the middle of the command that grants the goods.</summary>
    Giving,
    Saved,
    Finished,
    Celebrating,

    /// <summary>At a random time after the player has agreed to pay.</summary>
    Sometime,
}
