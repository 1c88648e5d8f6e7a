namespace Studio.Game;

/// <summary>The worlds on the whole screen, as the feature bar opens them. All other screens stand in the main scene.</summary>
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
        // A reward may be waiting, and nothing else waits until the player has seen it.
        Board.Open().WrapErrors();
        return Task.FromResult(true);
    }

    public override void OnEscapePressed() => Leave().WrapErrors();

    /// <summary>Whatever opens a screen from here, as a reminder of a match, leads out of the scene.</summary>
    public override async Task<ScreenView?> BeginShowScreenAsync(
        string id, object? args, bool immediate, bool back, TransitionType transitionType, string overrideBackScreenId = "") =>
        await (await Leave()).BeginShowScreenAsync(id, args, immediate, back, transitionType, overrideBackScreenId);

    private static Task<BaseScene> Leave() => ServiceLocator.UI.LoadScene(UIManager.MainScene, null, doFade: true);

    private Task OnExit() => Leave();
}
