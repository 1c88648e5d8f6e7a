/*
 * Slides a notification in from above, leaves it for a few seconds and slides it out. Show loads
 * the banner, removes older ones, fills in the texts and then awaits ComeAndGo, so its task lasts
 * until the animation ends. A click runs the stored callback and destroys the banner early.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a notification at the top of the game, for systems that can't show any themselves.</summary>
public sealed class NotificationBanner : Component
{
    private const float SlideSeconds = 0.35f;
    private const double ShownSeconds = 6;

    public Label TitleText = null!;
    public Label BodyText = null!;

    private Action? _opened;

    /// <summary>Shows a notification. Does nothing in a game without a screen.</summary>
    public static async Task Show(DeviceNotification notification, Action opened)
    {
        if (ServiceLocator.UI is not { HasScreen: true } ui
            || (await ui.AddRawToSystemCanvas("UI/Widgets/NotificationBanner"))?.GetComponent<NotificationBanner>() is not { } banner)
        {
            return;
        }

        // Only the newest notification stays visible.
        foreach (var old in ui.SystemCanvas.GetComponentsInChildren<NotificationBanner>().Where(old => old != banner).ToList())
        {
            old.SceneObject.Destroy();
        }

        banner.TitleText.Text = notification.Title;
        banner.BodyText.Text = notification.Text;
        banner._opened = opened;
        await banner.ComeAndGo();
    }

    public void OnClicked()
    {
        _opened?.Invoke();
        SceneObject.Destroy();
    }

    private async Task ComeAndGo()
    {
        float place = Transform.AnchoredPosition.Y;
        // The extra 80 clears the edge: a place of -20 and a height of 100 give 160.
        float outside = place + Transform.Height + 80;
        Transform.AnchoredPosition = Transform.AnchoredPosition with { Y = outside };
        await Transform.MoveYTo(place, SlideSeconds).Ease(Ease.OutQuint).Ended;
        // A click or a newer banner can destroy this one during any wait, so each later step
        // checks again before touching it.
        if (!IsDestroyed)
        {
            await App.Waits.Seconds(ShownSeconds);
        }

        if (!IsDestroyed)
        {
            await Transform.MoveYTo(outside, SlideSeconds).Ease(Ease.InQuad).Ended;
            this.Live()?.SceneObject.Destroy();
        }
    }
}
