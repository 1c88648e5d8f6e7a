using Studio.Engine;

namespace Studio.Game;

/// <summary>What the player sees while the game starts. It drives the load steps, one frame after the other.</summary>
public sealed partial class MainLoadingScreen : Component
{
    private const float FadeSeconds = 0.5f;

    /// <summary>From here on the player sees what comes next, and can tap on it.</summary>
    private const float LetsTouchesThrough = 0.7f;

    private static readonly Logger _log = Logger.For<MainLoadingScreen>();

    public Engine.ProgressBar? LoadingBar;
    public Label? CurrentTaskLabel;

    /// <summary>Stays as the layout has it until there are texts in the player's language.</summary>
    public Label? LoadingText;

    /// <summary>Shown while an advert is being prepared.</summary>
    public Label? AdLoadingText;

    public Label? VersionLabel;

    /// <summary>Screens that follow have it in the same place, so it stands still while one goes over into the other.</summary>
    public ClipPlayer? MainLogo;

    private bool _hasTips;
    private TaskCompletionSource _gone = new();

    /// <summary>Ends when nothing of the game's start is to be seen any more.</summary>
    public static Task Gone => MainGame.Instance.LoadingScreen is { IsDestroyed: false, SceneObject.ActiveInHierarchy: true } shown ? shown._gone.Task : Task.CompletedTask;

    /// <summary>Fades the whole screen.</summary>
    public CanvasGroup MainCanvasGroup => SceneObject.GetOrAddComponent<CanvasGroup>();

    /// <summary>Null once the game has started.</summary>
    public IDependencyExecutor? Executor { get; private set; }

    /// <summary>Runs the load steps, or none of them for show; true when every one succeeded.</summary>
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

    /// <summary>What comes next is there, and is uncovered.</summary>
    public void Leave() => MainCanvasGroup.FadeTo(0, FadeSeconds).OnComplete(DisableLoadingScreen);

    /// <summary>Ends a load that is only for show, after a while. A real one goes on.</summary>
    public Task EndFakeLoad(int delayMillis) => (Executor as FakeDependencyExecutor)?.EndFakeLoad(delayMillis) ?? Task.CompletedTask;

    /// <summary>Called when a step begins: shows what it does, and how much was done before it.</summary>
    public void OnProgressCallback(BaseDependencyAction actionStarted, DependencyExecutionResults resultsSoFar)
    {
        if (resultsSoFar.SuccessfulActions.Exists(action => action is BootstrapDependencyAction))
        {
            // At the first start English stands in until the player's language has come.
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
