using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// The terms of a subscription as agreed with the store. They are stored in the player record, so that the stores of all devices know them.
/// </summary>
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
