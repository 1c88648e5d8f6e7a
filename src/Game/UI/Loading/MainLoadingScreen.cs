using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>What the player sees while the game starts. It drives the load steps, one frame after the other.</summary>
public sealed class MainLoadingScreen : Component
{
    public ProgressBar LoadingBar = null!;
    public Label CurrentTaskLabel = null!;
    public CanvasGroup MainCanvasGroup = null!;

    /// <summary>Null once the game has started.</summary>
    public IDependencyExecutor? Executor { get; private set; }

    /// <summary>Runs the load steps; true when every one succeeded.</summary>
    public async Task<bool> BeginLoad(bool isFakeLoad)
    {
        SceneObject.SetActive(true);
        Executor = new ParallelDependencyExecutor();
        foreach (var step in isFakeLoad ? [] : LoadSteps.All())
        {
            Executor.AddDependency(step);
        }

        var results = await Executor.Execute(OnProgressCallback);
        LoadSequenceCompleted(results);
        return results.ExecutionSucceeded;
    }

    public void OnProgressCallback(BaseDependencyAction actionStarted, DependencyExecutionResults resultsSoFar)
    {
        CurrentTaskLabel.Text = actionStarted.GetDescription();
        LoadingBar.Value = resultsSoFar.PercentageComplete;
        LoadingBar.Label!.Text = resultsSoFar.PercentageComplete.ToString("P0", CultureInfo.CurrentCulture);
    }

    protected override void Update() => Executor?.Update();

    private void LoadSequenceCompleted(DependencyExecutionResults results)
    {
        Trace.Log($"Load sequence completed in {results.TotalTime.TotalMilliseconds}ms");
        Stats.Count(StatsAction.load_complete, (StatsProp.load_time, (int)results.TotalTime.TotalSeconds));
        if (results.ExecutionSucceeded)
        {
            MainCanvasGroup.FadeTo(0, 0.3f).OnComplete(DisableLoadingScreen);
        }
        else
        {
            MainGame.Instance.Panic(results.FailureHeader, results.FailureBody, results.FailureMessage, results.FailurePanicSolution);
        }
    }

    private void DisableLoadingScreen()
    {
        Executor = null;
        SceneObject.SetActive(false);
    }
}
