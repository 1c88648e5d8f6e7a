namespace Studio.Game;

/// <summary>The worlds in full screen, opened from the feature bar. All other screens are in the main scene.</summary>
public sealed class DecorationScene : BaseScene
{
    public DecorationBoard Board = null!;

    public static Task Load() => ServiceLocator.UI.LoadScene(nameof(DecorationScene), null, doFade: true);

    public override async Task<bool> Setup(BaseSceneArguments? arguments)
    {
        await base.Setup(arguments);
        GameState.FeatureBar?.HideImmediate();
        return true;
    }

    public override Task<bool> OnDisplayed()
    {
        // A reward may be pending. The board shows it, and nothing has to wait for that.
        Board.Open().WrapErrors();
        return Task.FromResult(true);
    }

    public override void OnEscapePressed() => Leave().WrapErrors();

    /// <summary>Screens that are opened from here, for example by a match reminder, belong to the main scene.</summary>
    public override async Task<ScreenView?> BeginShowScreenAsync(
        string id, object? args, bool immediate, bool back, TransitionType transitionType, string overrideBackScreenId = "") =>
        await (await Leave()).BeginShowScreenAsync(id, args, immediate, back, transitionType, overrideBackScreenId);

    private static Task<BaseScene> Leave() => ServiceLocator.UI.LoadScene(UIManager.MainScene, null, doFade: true);

    private Task OnExit() => Leave();
}
