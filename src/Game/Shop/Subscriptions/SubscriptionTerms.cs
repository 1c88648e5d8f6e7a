using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>What was agreed with the store. The player's record takes it to the stores of all devices.</summary>
public sealed partial class SubscriptionTerms
{
    public static SubscriptionTerms Of(StoreSubscription subscription) => new()
    {
        StartedOn = Timestamp.FromDateTime(subscription.StartedOn),
        FreeDays = subscription.FreeDays,
        Days = subscription.Days,
        CancelledOn = subscription.CancelledOn is { } end ? Timestamp.FromDateTime(end) : null,
    };

    public StoreSubscription ToStore(string id = "", string productId = "", string account = "") =>
        new(id, productId, account, StartedOn.ToDateTime(), FreeDays, Days, CancelledOn?.ToDateTime());
}
