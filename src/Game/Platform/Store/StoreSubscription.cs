namespace Studio.Game;

/// <summary>A subscription that the store renews by itself until the player ends it.</summary>
/// <param name="Id">Names it for ever, through all renewals.</param>
/// <param name="ProductId">What is subscribed to.</param>
/// <param name="Account">Who subscribed.</param>
/// <param name="StartedOn">When it began, or when the money for it will come.</param>
/// <param name="FreeDays">Days before the first payment: a free trial, or what is left of a longer plan that was paid for before.</param>
/// <param name="Days">How long one payment lasts.</param>
/// <param name="CancelledOn">When the player ended it; it still runs as long as it is paid.</param>
/// <param name="OrderedOn">When it was ordered, where the money came later; null for what was paid at once.</param>
public sealed record StoreSubscription(
    string Id, string ProductId, string Account, DateTime StartedOn, int FreeDays, int Days, DateTime? CancelledOn = null, DateTime? OrderedOn = null)
{
    /// <summary>Until when the subscription is paid, seen at a time.</summary>
    public DateTime GetEnd(DateTime now)
    {
        var last = CancelledOn < now ? CancelledOn.Value : now;
        var end = StartedOn.AddDays(FreeDays > 0 ? FreeDays : Days);
        return end > last ? end : end.AddDays(Days * (Math.Floor((last - end) / TimeSpan.FromDays(Days)) + 1));
    }

    /// <summary>How many periods were paid for up to a time.</summary>
    public int CountPayments(DateTime now) => (int)Math.Round((GetEnd(now) - StartedOn.AddDays(FreeDays)) / TimeSpan.FromDays(Days));

    /// <summary>The money has come. What was paid at once doesn't wait for its date, which a wrong clock may have given it.</summary>
    public bool HasBegun(DateTime now) => OrderedOn is null || StartedOn <= now;

    public bool IsActive(DateTime now) => HasBegun(now) && GetEnd(now) > now;

    /// <summary>
    /// The same subscription, as the account's record knows it: what was ended on any device is ended, and it belongs to whom the record belongs, who may
    /// have another name than when it was bought.
    /// </summary>
    public StoreSubscription Join(StoreSubscription known) => (StartedOn <= known.StartedOn ? this : known) with
    {
        Account = known.Account,
        FreeDays = Math.Max(FreeDays, known.FreeDays),
        CancelledOn = CancelledOn is null || known.CancelledOn < CancelledOn ? known.CancelledOn : CancelledOn,
    };
}
