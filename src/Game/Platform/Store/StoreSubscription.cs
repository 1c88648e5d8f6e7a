namespace Studio.Game;

/// <summary>A subscription that the store renews automatically until the player cancels it.</summary>
/// <param name="Id">The permanent id, which stays the same when the subscription is renewed.</param>
/// <param name="ProductId">The subscribed product.</param>
/// <param name="Account">The account of the subscriber.</param>
/// <param name="StartedOn">When the subscription started, or when its payment will arrive.</param>
/// <param name="FreeDays">The days before the first payment: a free trial, or the remaining days of a longer plan that was already paid.</param>
/// <param name="Days">The billing period in days.</param>
/// <param name="CancelledOn">When the player cancelled it. It stays active until the end of the paid period.</param>
/// <param name="OrderedOn">When it was ordered, for deferred payments. Null if it was paid immediately.</param>
public sealed record StoreSubscription(
    string Id, string ProductId, string Account, DateTime StartedOn, int FreeDays, int Days, DateTime? CancelledOn = null, DateTime? OrderedOn = null)
{
    /// <summary>Returns the end of the paid period, as of the given time.</summary>
    public DateTime GetEnd(DateTime now)
    {
        var last = CancelledOn < now ? CancelledOn.Value : now;
        var end = StartedOn.AddDays(FreeDays > 0 ? FreeDays : Days);
        return end > last ? end : end.AddDays(Days * (Math.Floor((last - end) / TimeSpan.FromDays(Days)) + 1));
    }

    /// <summary>Returns how many billing periods were paid up to the given time.</summary>
    public int CountPayments(DateTime now) => (int)Math.Round((GetEnd(now) - StartedOn.AddDays(FreeDays)) / TimeSpan.FromDays(Days));

    /// <summary>
    /// Returns true if the payment has arrived. Immediate payments don't depend on the start date, because a wrong clock may have set it.
    /// </summary>
    public bool HasBegun(DateTime now) => OrderedOn is null || StartedOn <= now;

    public bool IsActive(DateTime now) => HasBegun(now) && GetEnd(now) > now;

    /// <summary>
    /// Merges this subscription with the copy in the player record. If either copy is cancelled, so is the result. The account is taken from the
    /// player record, because its id may have changed since the purchase.
    /// </summary>
    public StoreSubscription Join(StoreSubscription known) => (StartedOn <= known.StartedOn ? this : known) with
    {
        Account = known.Account,
        FreeDays = Math.Max(FreeDays, known.FreeDays),
        CancelledOn = CancelledOn is null || known.CancelledOn < CancelledOn ? known.CancelledOn : CancelledOn,
    };
}
