using Studio.Engine;

namespace Studio.Game;

/// <summary>What happens when the player leaves the game and comes back, and when it starts afresh.</summary>
public sealed partial class MainGame
{
    private bool _isBack;
    private double _lastSuspendTime = float.MaxValue;

    /// <summary>How long the player was away the last time, in seconds; a huge negative number before the first time. A restart keeps it.</summary>
    public static float GetLastSuspendDuration() => (float)GameApp.Current.State.LastSuspendDuration;

    public void UpdateSuspendTime(float offset) => _lastSuspendTime = App.Clock.RealTime + offset;

    /// <summary>Saves, then builds the game's scene anew and loads everything again.</summary>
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
            // First of all: what has waited on the line for hours concerns a game that is over.
            Stats.Count(StatsAction.application_resume);
            if (RestartAfterLongSuspension())
            {
                return;
            }

            SessionManager.OnResume();
            ServiceLocator.Analytics.OnResume();
            ServiceLocator.RegeneratingResourceManager.OnResume();
            ServiceLocator.Social.Resume();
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

    /// <summary>The scene can't end while its own code runs.</summary>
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
