using Studio.Engine;

namespace Studio.Game;

/// <summary>The screen that is shown while the game starts. It runs the load steps.</summary>
public sealed partial class MainLoadingScreen : Component
{
    private const float FadeSeconds = 0.5f;

    /// <summary>Below this alpha, the next screen is visible enough to receive touches.</summary>
    private const float LetsTouchesThrough = 0.7f;

    private static readonly Logger _log = Logger.For<MainLoadingScreen>();

    public Engine.ProgressBar? LoadingBar;
    public Label? CurrentTaskLabel;

    /// <summary>Keeps the layout's text until the texts in the player's language are loaded.</summary>
    public Label? LoadingText;

    /// <summary>Shown while an advert is being prepared.</summary>
    public Label? AdLoadingText;

    public Label? VersionLabel;

    /// <summary>The logo. The following screens show it in the same place, so that it doesn't jump during the transition.</summary>
    public ClipPlayer? MainLogo;

    private bool _hasTips;
    private TaskCompletionSource _gone = new();

    /// <summary>Completes when the loading screen has disappeared.</summary>
    public static Task Gone => MainGame.Instance.LoadingScreen is { IsDestroyed: false, SceneObject.ActiveInHierarchy: true } shown ? shown._gone.Task : Task.CompletedTask;

    /// <summary>Controls the alpha of the whole screen.</summary>
    public CanvasGroup MainCanvasGroup => SceneObject.GetOrAddComponent<CanvasGroup>();

    /// <summary>Null once the game has started.</summary>
    public IDependencyExecutor? Executor { get; private set; }

    /// <summary>
    /// Runs the load steps, or only shows the screen if <paramref name="isFakeLoad"/> is true. Returns true if every step succeeded.
    /// </summary>
    public async Task<bool> BeginLoad(bool isFakeLoad)
    {
        SceneObject.SetActive(true);
        MainCanvasGroup.Alpha = 1;
        AdLoadingText?.SceneObject.SetActive(isFakeLoad);
        Executor = isFakeLoad ? new FakeDependencyExecutor() : new ParallelDependencyExecutor();
        foreach (var step in isFakeLoad ? [] : LoadSteps.All())
        {
            Executor.AddDependency(step);
        }

        var results = await Executor.Execute(OnProgressCallback);
        if (isFakeLoad)
        {
            Leave();
        }
        else
        {
            LoadSequenceCompleted(results);
        }

        return results.ExecutionSucceeded;
    }

    /// <summary>Fades out, because the next screen is ready.</summary>
    public void Leave() => MainCanvasGroup.FadeTo(0, FadeSeconds).OnComplete(DisableLoadingScreen);

    /// <summary>Ends a fake load after a delay. Does nothing during a real one.</summary>
    public Task EndFakeLoad(int delayMillis) => (Executor as FakeDependencyExecutor)?.EndFakeLoad(delayMillis) ?? Task.CompletedTask;

    /// <summary>Called when a step starts. Shows its description and the overall progress.</summary>
    public void OnProgressCallback(BaseDependencyAction actionStarted, DependencyExecutionResults resultsSoFar)
    {
        if (resultsSoFar.SuccessfulActions.Exists(action => action is BootstrapDependencyAction))
        {
            // At the first start, this text is in English until the texts in the player's language are loaded.
            LoadingText.SafeSetText(Loc.alize(LocalizationSheet.System, "loading_text_ellipsis"));
            if (!_hasTips)
            {
                _hasTips = true;
                ShowTips().WrapErrors();
            }
        }

        CurrentTaskLabel.SafeSetText(actionStarted.GetDescription());
        ShowProgress(resultsSoFar.PercentageComplete);
    }

    public void ShowAdLoadingText() => AdLoadingText?.SceneObject.SetActive(true);

    public void DisableLoadingScreen()
    {
        Executor = null;
        SceneObject.SetActive(false);
        _gone.TrySetResult();
        _gone = new();
    }

    protected override void Awake()
    {
        Enabled = GameApp.CurrentOrNull is not null;
        SceneObject.AddComponent<Curtain>();
    }

    protected override void Update()
    {
        MainCanvasGroup.BlocksTouches = MainCanvasGroup.Alpha > LetsTouchesThrough;
        Executor?.Update();
        if (VersionLabel is not null)
        {
            string account = ServiceLocator.UserAccountManager.ActiveGameAccount is { } active ? $" - {active.GameAccountId}" : "";
            VersionLabel.Text = Environment.Current is { } environment ? environment.AppVersion.ToVersionString() + account : "";
        }
    }

    private void LoadSequenceCompleted(DependencyExecutionResults results)
    {
        Trace.Log($"Load sequence completed in {results.TotalTime.TotalMilliseconds}ms");
        ServiceLocator.Adjust.LogEvent(AdjustManager.load_complete);
        Stats.Count(StatsAction.load_complete, (StatsProp.load_time, (int)results.TotalTime.TotalSeconds));
        if (results.ExecutionSucceeded)
        {
            ShowProgress(1);
            LoadingBar?.JumpTo(1);
            MainLogo?.Reset();
        }
        else
        {
            MainGame.Instance.Panic(results.FailureHeader, results.FailureBody, results.FailureMessage, results.FailurePanicSolution);
        }
    }

    private void ShowProgress(float part)
    {
        if (LoadingBar is not null)
        {
            LoadingBar.Value = part;
            LoadingBar.Label.SafeSetText(part.ToString("P0", LocaleUtils.Culture));
        }
    }
}
