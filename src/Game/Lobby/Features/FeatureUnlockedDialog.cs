namespace Studio.Game;

/// <summary>Announces a new feature. Each feature has its own layout.</summary>
public class FeatureUnlockedDialog : BaseDialog<FeatureUnlockedDialogParams>
{
    public StateSwitch StateSwitch = null!;

    private bool _isTurnedAway;

    public FeatureComponent? Feature => GameState.Player.GetEntityTemplateById(Parameters.FeatureEtid)?.Components?.Feature;

    /// <summary>True if the feature already existed when the player installed the game.</summary>
    public bool IsNewToPlayer => (GameState.Player.InstallDate?.Seconds ?? 0) >= (Feature?.ReleaseTimestamp ?? 0);

    public static void Display(int featureEtid, FeatureUnlockedPrompt prompt) =>
        ServiceLocator.UI.ShowDialog(new FeatureUnlockedDialogParams { FeatureEtid = featureEtid, Prompt = prompt, AssetName = prompt.DialogAsset.Path });

    /// <summary>Called by the back key and the cross. The player stays on the home screen instead of opening the feature.</summary>
    public override void OnEscapePressed()
    {
        _isTurnedAway = true;
        base.OnEscapePressed();
    }

    protected override void Show() => StateSwitch.SetState(IsNewToPlayer ? "new" : "unlocked");

    protected override void AfterClose()
    {
        if (!_isTurnedAway)
        {
            ServiceLocator.FtueUnlockingFeaturesManager.PopFeatureContext(Parameters.FeatureEtid);
        }

        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { NewFeatureDialogClosed = new() });
    }
}
