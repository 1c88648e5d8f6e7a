using Studio.Engine;

namespace Studio.Game;

/// <summary>Holds the banner back as long as it is shown: for layouts that cover the lower edge and are no dialogs of the game.</summary>
public sealed class HidesAdvert : Component
{
    private IDisposable? _suppression;

    protected override void Awake() => Enabled = GameApp.CurrentOrNull is not null;

    protected override void OnEnable() => _suppression = MainAdBanner.SuppressForNow();

    protected override void OnDisable() => _suppression?.Dispose();
}
