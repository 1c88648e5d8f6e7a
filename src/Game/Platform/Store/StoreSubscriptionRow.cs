/*
 * Fills one row of the list with a subscription's title, its status or date, and a cancel button.
 * Cancelling passes the id to the callback, and the row then updates its own text and button,
 * because the subscription it holds is an immutable record that won't show the change.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A subscription in the store's list.</summary>
public sealed class StoreSubscriptionRow : Component
{
    public TextLabel Title = null!;
    public TextLabel Ends = null!;
    public Button CancelButton = null!;

    public void Show(StoreSubscription subscription, string title, Action<string> cancel)
    {
        Title.Text = title;
        bool isOrdered = !subscription.HasBegun(GameTime.Now);
        // Computed even for an ordered subscription, whose label has no date, because the click
        // handler needs it if the payment arrives before the player cancels.
        string end = subscription.GetEnd(GameTime.Now).ToLocalTime().ToString("d", LocaleUtils.Culture);
        Ends.Text = isOrdered ? Loc.alize("store_subscription_ordered") : Loc.alize(subscription.CancelledOn is null ? "store_subscription_renews" : "store_subscription_ends", "date", end);
        CancelButton.SceneObject.SetActive(subscription.CancelledOn is null);
        CancelButton.SetListener(() =>
        {
            // The payment may have arrived while the list was open.
            bool hasBegun = subscription.HasBegun(GameTime.Now);
            cancel(subscription.Id);
            Ends.Text = hasBegun ? Loc.alize("store_subscription_ends", "date", end) : Loc.alize("store_subscription_withdrawn");
            CancelButton.SceneObject.SetActive(false);
        });
    }
}
