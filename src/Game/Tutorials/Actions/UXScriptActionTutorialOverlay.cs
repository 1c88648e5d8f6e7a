using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a text, and points at a part of the screen.</summary>
public sealed partial class UXScriptActionTutorialOverlay : IUXScriptAction
{
    private static readonly Logger _log = Logger.For<UXScriptActionTutorialOverlay>();

    private TutorialOverlay? _overlay;
    private bool _isShown;

    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig)
    {
        _log.Info("Displaying tutorial ");
        _isShown = true;
        LoadAndRender(driver, actionConfig).WrapErrors();
    }

    public void OnActionMarkedComplete()
    {
        _isShown = false;
        _overlay.Live()?.BeginHide();
        _overlay = null;
    }

    public Task CelebrateTiluna() => _overlay.Live()?.CelebrateTiluna() ?? Task.CompletedTask;

    private async Task LoadAndRender(UXScriptDriver driver, UXScriptAction action)
    {
        // Waits until the highlighted element exists, and the gestures of earlier steps are hidden.
        do
        {
            await GameApp.Current.Waits.EndOfFrame();
        }
        while (_isShown && driver.IsTargetMissing);

        var overlay = await TutorialOverlay.Create();
        if (!_isShown)
        {
            // The action ended while the overlay was loading.
            overlay.SceneObject.Destroy();
            return;
        }

        _overlay = overlay;
        overlay.Display(action);
        if (CelebrateTilunaOnDisplay)
        {
            overlay.CelebrateTiluna().WrapErrors();
        }
    }
}
