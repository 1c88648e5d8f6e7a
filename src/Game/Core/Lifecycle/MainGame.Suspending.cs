using Studio.Engine;

namespace Studio.Game;

/// <summary>Handles pausing, resuming, quitting and restarting the game.</summary>
public sealed partial class MainGame
{
    private bool _isBack;
    private double _lastSuspendTime = float.MaxValue;

    /// <summary>
    /// Returns how long the game was paused the last time, in seconds, or a huge negative number if it never was. The value survives a restart.
    /// </summary>
    public static float GetLastSuspendDuration() => (float)GameApp.Current.State.LastSuspendDuration;

    public void UpdateSuspendTime(float offset) => _lastSuspendTime = App.Clock.RealTime + offset;

    /// <summary>Saves, then rebuilds the game's scene and loads everything again.</summary>
    public void Restart()
    {
        if (GameState.IsRestarting)
        {
            return;
        }

        LoadingScreen.Live()?.Executor?.GiveUp();
        GameState.IsRestarting = true;
        ServiceLocator.SimulationManager.Suspend();
        SessionManager.OnRestart();
        _log.Error("Restarting game");
        ReportOutboxes.Current.Seal();
        ServiceLocator.UI.CancelSceneLoads();
        ServiceLocator.TearDown();
        OpenAgain(App).WrapErrors();
    }

    protected override void OnAppPause(bool paused)
    {
        if (paused)
        {
            SessionManager.OnSuspend();
            Stats.Count(StatsAction.application_suspend);
            ServiceLocator.LocalNotifs.DoFullSchedule();
            ServiceLocator.SimulationManager.Suspend();
            GameApp.Current.Preferences.Save();
            ServiceLocator.Analytics.OnPause();
            ServiceLocator.GameProfileManager.UpdateProfileMeta(force: true).WrapErrors();
            UpdateSuspendTime(0);
        }
        else
        {
            // Must come first: after a long pause the game restarts, and messages still waiting on the connection must not be handled before.
            Stats.Count(StatsAction.application_resume);
            if (RestartAfterLongSuspension())
            {
                return;
            }

            SessionManager.OnResume();
            ServiceLocator.Analytics.OnResume();
            ServiceLocator.RegeneratingResourceManager.OnResume();
            ServiceLocator.Social.Resume();
            ServiceLocator.LocalNotifs.ClearAllScheduledLocalNotifs();
            _isBack = true;
        }
    }

    protected override void OnAppQuit()
    {
        SessionManager.OnSuspend();
        ServiceLocator.LocalNotifs.DoFullSchedule();
        ServiceLocator.SimulationManager.Suspend();
        ReportOutboxes.Current.Seal();
    }

    /// <summary>Waits for the end of the frame, since the scene can't be destroyed while its own code runs.</summary>
    private static async Task OpenAgain(EngineApp app)
    {
        await app.Waits.Lasting.EndOfFrame();
        GameApp.Current.CancelAnswers();
        app.Scene.Clear();
        GameApp.Current.Services.Set<MainGame>(null);
        Open();
    }

    private bool RestartAfterLongSuspension()
    {
        int threshold = Environment.Current?.SuspendReloadSeconds ?? GameConstants.DefaultSuspendReloadSeconds;
        double duration = GameApp.Current.State.LastSuspendDuration = App.Clock.RealTime - _lastSuspendTime;
        if (duration > threshold)
        {
            Stats.Count(StatsAction.forced_restart, (StatsProp.suspended_seconds, duration));
            Restart();
            return true;
        }

        _log.Info($"We were suspended for {duration}s so we will not reload - checked time is {threshold}");
        return false;
    }
}
