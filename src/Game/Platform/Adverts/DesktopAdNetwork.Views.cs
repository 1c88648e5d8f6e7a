/*
 * Simulates adverts that stay beside the game, with one View per format and ad unit. CreateView
 * starts a KeepFilled loop, which runs until the view is destroyed or the network stops answering.
 * The other methods only change flags on the View, which the loop reads after its waits, and Draw
 * turns these flags into a visible panel. LoadSoon can also fill a view.
 */
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

// Banners and medium rectangles, which are shown next to the game.
public sealed partial class DesktopAdNetwork
{
    private const double RefreshSeconds = 30;

    private readonly Dictionary<(AdFormat Format, string AdUnitId), View> _views = [];

    public void CreateView(AdFormat format, string adUnitId, AdPosition position)
    {
        var view = new View(position);
        _views[(format, adUnitId)] = view;
        KeepFilled(format, adUnitId, view).WrapErrors();
    }

    public void SetViewColor(AdFormat format, string adUnitId, SKColor color)
    {
        if (_views.TryGetValue((format, adUnitId), out var view))
        {
            // Remembered in the view because the panel may not exist yet; Draw applies it on
            // creation.
            view.Color = color;
            view.Panel.Live()?.SetColor(color);
        }
    }

    public void ShowView(AdFormat format, string adUnitId) => SetShown(format, adUnitId, isShown: true);

    public void HideView(AdFormat format, string adUnitId) => SetShown(format, adUnitId, isShown: false);

    public void DestroyView(AdFormat format, string adUnitId)
    {
        if (_views.Remove((format, adUnitId), out var view))
        {
            // The loop holds its own reference to the view, so removing it from the dictionary
            // wouldn't end the loop.
            view.IsGone = true;
            view.Panel.Live()?.SceneObject.Destroy();
        }
    }

    public void StopRefresh(AdFormat format, string adUnitId)
    {
        if (_views.TryGetValue((format, adUnitId), out var view))
        {
            view.IsStill = true;
        }
    }

    private void SetShown(AdFormat format, string adUnitId, bool isShown)
    {
        if (_views.TryGetValue((format, adUnitId), out var view))
        {
            view.IsShown = isShown;
            Draw(format, view);
        }
    }

    /// <summary>Loads an advert into the view, and replaces it regularly.</summary>
    private async Task KeepFilled(AdFormat format, string adUnitId, View view)
    {
        while (!view.IsGone)
        {
            // Part of every round, so with the default 1.5 seconds an advert is replaced every
            // 31.5 seconds.
            await Waits.Seconds(Math.Max(LoadSeconds, 0.01));
            // The view may have been destroyed during the wait. Without answers the loop ends for
            // good.
            if (view.IsGone || !Answers)
            {
                return;
            }

            if (!HasBuyers || !IsReachable)
            {
                Tell(AdNoticeKind.LoadFailed, format, adUnitId, null, new(AdError.NoFill, "No fill"));
            }
            else if (!view.IsFilled || (view.IsShown && !view.IsStill))
            {
                // The first advert is loaded even into a hidden view, but later ones only while it
                // is shown and refreshing. A failed load leaves the previous advert in place.
                view.IsFilled = true;
                var info = new AdInfo(adUnitId, "House", PriceOf(format, adUnitId)) { CreativeId = "own-modes" };
                Draw(format, view);
                Tell(AdNoticeKind.Loaded, format, adUnitId, info);
                if (view.IsShown)
                {
                    Tell(AdNoticeKind.RevenuePaid, format, adUnitId, info);
                }
            }

            await Waits.Seconds(RefreshSeconds);
        }
    }

    private static void Draw(AdFormat format, View view)
    {
        if (view is { IsShown: true, IsFilled: true, IsGone: false })
        {
            if (!view.Panel.Exists())
            {
                // Create returns null while there is no scene. The panel then stays missing until
                // a later Draw tries again.
                view.Panel = AdvertStrip.Create(format, view.Position);
                view.Panel?.SetColor(view.Color);
            }

            view.Panel?.ShowNext();
        }

        view.Panel.Live()?.Show(view is { IsShown: true, IsFilled: true });
    }

    private sealed class View(AdPosition position)
    {
        public AdPosition Position { get; } = position;

        public SKColor Color { get; set; }

        public bool IsShown { get; set; }

        public bool IsFilled { get; set; }

        public bool IsStill { get; set; }

        public bool IsGone { get; set; }

        public AdvertStrip? Panel { get; set; }
    }
}
