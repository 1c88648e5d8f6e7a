using Studio.Engine;

namespace Studio.Game;

/// <summary>What happens every frame.</summary>
public sealed partial class MainGame
{
    private const double BusySeconds = 5;

    /// <summary>The number of fingers on the screen that opens the developers' settings.</summary>
    private const int DeveloperFingers = 5;

    private bool _isDeveloperSettingsDialogOpen;

    protected override void Update()
    {
        _fpsTracker.Update();
        if (App.Clock.RealTime - _startTime > BusySeconds)
        {
            // The start waits for somebody: a service or the player.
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

        // What came last is saved even if nothing follows it.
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

    /// <summary>Fingers that stay open them once.</summary>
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
            // The popup has buttons for what can be done, and covers all else.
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
