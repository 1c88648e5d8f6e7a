using Studio.Engine;

namespace Studio.Game;

/// <summary>Hides the banner while this component is active. For layouts that cover the bottom of the screen but aren't dialogs.</summary>
public sealed class HidesAdvert : Component
{
    private IDisposable? _suppression;

    protected override void Awake() => Enabled = GameApp.CurrentOrNull is not null;

    protected override void OnEnable() => _suppression = MainAdBanner.SuppressForNow();

    protected override void OnDisable() => _suppression?.Dispose();
}
