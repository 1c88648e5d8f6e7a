using Studio.Engine;

namespace Studio.Game;

public sealed partial class MainGame
{
    private const double BusySeconds = 5;

    /// <summary>The number of fingers that must touch the screen to open the developer settings.</summary>
    private const int DeveloperFingers = 5;

    private bool _isDeveloperSettingsDialogOpen;

    protected override void Update()
    {
        _fpsTracker.Update();
        if (App.Clock.RealTime - _startTime > BusySeconds)
        {
            // After this long, the start is only waiting for a service or the player.
            App.IsBusy = false;
        }

        if (App.Input.Take(Key.Escape))
        {
            GoBack();
        }

        ServiceLocator.Social.Update();
        ServiceLocator.Time.Update();
        ServiceLocator.Analytics.Update();
        SessionManager.Update();
        if (App.Input.HasTouchBegun && GameState.LoadComplete && !IsPanicked)
        {
            PlayedDay.Begin();
        }

        ServiceLocator.RegeneratingResourceManager.Update();
        if (IsPanicked)
        {
            ShowPanic();
            return;
        }

        if (App.Input.TouchCount == DeveloperFingers && !GameConstants.IsReleaseBuild)
        {
            TryOpenDevPopup();
        }

        // Saves the latest changes even if no others follow.
        ServiceLocator.SimulationManager.Update();
        ServiceLocator.LevelData.Update();
        LoggingConfigurationManager.Update();
        if (ExecutorJustCompleted)
        {
            ExecutorJustCompleted = false;
            LoadHomeScene().WrapErrors();
        }

        if (_isBack)
        {
            _isBack = false;
            if (GameState.LoadComplete && ServiceLocator.UI.CanSpeak)
            {
                AppOpenAdverts.Greet(GetLastSuspendDuration()).WrapErrors();
            }
        }

        if (_startTime >= 0 && App.Clock.RealTime - _startTime > MaxLifeTimeSeconds)
        {
            Restart();
        }
    }

    /// <summary>Opens the developer settings only once while the fingers stay on the screen.</summary>
    private void TryOpenDevPopup()
    {
        if (!_isDeveloperSettingsDialogOpen)
        {
            _isDeveloperSettingsDialogOpen = true;
            DeveloperSettingsDialog.Display().OnClosed += () => _isDeveloperSettingsDialogOpen = false;
        }
    }

    private void GoBack()
    {
        if (IsPanicked)
        {
            // The popup covers everything else and has its own buttons.
            return;
        }

        if (ServiceLocator.UI is { HasScreen: true } ui)
        {
            ui.OnEscapePressed();
        }
        else
        {
            App.Quit();
        }
    }
}
