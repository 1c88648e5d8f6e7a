using System.Diagnostics;

namespace Studio.Game;

public sealed partial class GameApp
{
    private const double MaxSecondsForReports = 1;

    /// <summary>Keeps running frames after the window has closed, until the last save has reached the cloud or the time limit is over.</summary>
    public void FinishSaving(double maxSeconds = 5)
    {
        var watch = Stopwatch.StartNew();
        while (Do(() => ServiceLocator.SimulationManager) is LocalSimulationManager { RemoteSave.IsCompleted: false } && watch.Elapsed.TotalSeconds < maxSeconds)
        {
            Engine?.Frame(0.01);
            Thread.Sleep(5);
        }

        // Also sends the pending reports, because the player may never come back. Reports that don't get through are sent at the next start.
        watch.Restart();
        while (Do(() => Services.Get<ReportOutboxes>()?.IsSending == true) && watch.Elapsed.TotalSeconds < MaxSecondsForReports)
        {
            Engine?.Frame(0.01);
            Thread.Sleep(5);
        }
    }
}
