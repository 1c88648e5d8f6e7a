using Studio.Engine;

namespace Studio.Game;

public sealed partial class MainAdBanner
{
    /// <summary>Holds the banner back until the result is disposed; then it is as it was before.</summary>
    public static IDisposable SuppressForNow() => new Suppression(Instance);

    /// <summary>Holds the banner back for a dialog, until it closes.</summary>
    public static void SuppressUntil(CancellationToken end) => end.Register(SuppressForNow().Dispose);

    private sealed class Suppression : IDisposable
    {
        private readonly MainAdBanner? _banner;
        private readonly bool _before;

        public Suppression(MainAdBanner? banner)
        {
            _banner = banner;
            if (banner is not null)
            {
                _before = banner.Suppress;
                banner.Suppress = true;
            }
        }

        public void Dispose()
        {
            if (_banner.Exists())
            {
                _banner.Suppress = _before;
            }
        }
    }
}
