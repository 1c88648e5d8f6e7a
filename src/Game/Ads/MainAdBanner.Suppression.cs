using Studio.Engine;

namespace Studio.Game;

// What needs the banner's room, or does without an advert.
public sealed partial class MainAdBanner
{
    /// <summary>How many of them hold the banner back now. They may go in another order than they came.</summary>
    private int _holders;

    public bool Suppress => _holders > 0;

    /// <summary>Holds the banner back until the result is disposed.</summary>
    public static IDisposable SuppressForNow() => new Suppression(Instance);

    /// <summary>Holds the banner back for a screen, until the player leaves it.</summary>
    public static void SuppressUntil(CancellationToken end) => end.Register(SuppressForNow().Dispose);

    private void Hold(int holders)
    {
        _holders += holders;
        AdjustFeatureVisibility();
    }

    private sealed class Suppression : IDisposable
    {
        private MainAdBanner? _banner;

        public Suppression(MainAdBanner? banner)
        {
            _banner = banner;
            banner?.Hold(1);
        }

        public void Dispose()
        {
            _banner.Live()?.Hold(-1);
            _banner = null;
        }
    }
}
