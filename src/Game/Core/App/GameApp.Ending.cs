using System.Diagnostics;

namespace Studio.Game;

public sealed partial class GameApp
{
    private const double MaxSecondsForReports = 1;

    /// <summary>Lets frames run on after the window has closed, until the last save has reached the cloud, for some seconds at most.</summary>
    public void FinishSaving(double maxSeconds = 5)
    {
        var watch = Stopwatch.StartNew();
        while (Do(() => ServiceLocator.SimulationManager) is LocalSimulationManager { RemoteSave.IsCompleted: false } && watch.Elapsed.TotalSeconds < maxSeconds)
        {
            Engine?.Frame(0.01);
            Thread.Sleep(5);
        }

        // Who never comes back has told all the same how far he came. What doesn't get through goes at the next start.
        watch.Restart();
        while (Do(() => Services.Get<ReportOutboxes>()?.IsSending == true) && watch.Elapsed.TotalSeconds < MaxSecondsForReports)
        {
            Engine?.Frame(0.01);
            Thread.Sleep(5);
        }
    }
}
