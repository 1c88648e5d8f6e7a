using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells the player something, and points at a part of the screen.</summary>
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
        // What the action points at comes first, with the gestures of earlier steps put out of sight. Without it there is nothing to tell.
        do
        {
            await GameApp.Current.Waits.EndOfFrame();
        }
        while (_isShown && driver.IsTargetMissing);

        var overlay = await TutorialOverlay.Create();
        if (!_isShown)
        {
            // The action was over before its overlay had been made.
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
