/*
 * Lists the given subscriptions, one cloned row each, or shows a label if there are none. Display
 * fills the sheet once and then waits on _closed, which OnDestroy completes. Cancelling happens in
 * the rows through the passed callback and leaves the sheet open.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The store's list of the player's subscriptions, where they can be cancelled.</summary>
public sealed class StoreSubscriptionsSheet : Component
{
    public TextLabel Empty = null!;
    public StoreSubscriptionRow Row = null!;

    private readonly TaskCompletionSource _closed = new();

    public static async Task Display(IReadOnlyList<StoreSubscription> subscriptions, Func<StoreSubscription, string> title, Action<string> cancel)
    {
        var made = await ServiceLocator.UI.AddRawToSystemCanvas("UI/Store/StoreSubscriptionsSheet");
        if (made?.GetComponent<StoreSubscriptionsSheet>() is { } sheet)
        {
            sheet.Fill(subscriptions, title, cancel);
            await sheet._closed.Task;
        }
    }

    public async Task OnCloseClicked()
    {
        await GetComponent<DialogMotion>()!.PlayClose();
        this.Live()?.SceneObject.Destroy();
    }

    protected override void OnDestroy() => _closed.TrySetResult();

    private void Fill(IReadOnlyList<StoreSubscription> subscriptions, Func<StoreSubscription, string> title, Action<string> cancel)
    {
        // The row in the sheet serves only as the template. It is hidden first, so each clone must
        // be activated before it is filled.
        Row.SceneObject.SetActive(false);
        Empty.SceneObject.SetActive(subscriptions.Count == 0);
        foreach (var subscription in subscriptions)
        {
            var row = Row.SceneObject.Clone(Row.SceneObject.Parent).GetComponent<StoreSubscriptionRow>()!;
            row.SceneObject.SetActive(true);
            row.Show(subscription, title(subscription), cancel);
        }
    }
}
