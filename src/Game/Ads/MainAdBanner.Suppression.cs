using Studio.Engine;

namespace Studio.Game;

// Hides the banner while other parts of the game need its space or must be free of adverts.
public sealed partial class MainAdBanner
{
    /// <summary>The number of active suppressions. They can be released in any order.</summary>
    private int _holders;

    public bool Suppress => _holders > 0;

    /// <summary>Hides the banner until the returned object is disposed.</summary>
    public static IDisposable SuppressForNow() => new Suppression(Instance);

    /// <summary>Hides the banner until the player leaves a screen.</summary>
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
