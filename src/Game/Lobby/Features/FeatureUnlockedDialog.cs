namespace Studio.Game;

/// <summary>Tells the player of a new feature. Each feature has a layout of its own.</summary>
public class FeatureUnlockedDialog : BaseDialog<FeatureUnlockedDialogParams>
{
    public StateSwitch StateSwitch = null!;

    private bool _isTurnedAway;

    public FeatureComponent? Feature => GameState.Player.GetEntityTemplateById(Parameters.FeatureEtid)?.Components?.Feature;

    /// <summary>The feature was there before the player.</summary>
    public bool IsNewToPlayer => (GameState.Player.InstallDate?.Seconds ?? 0) >= (Feature?.ReleaseTimestamp ?? 0);

    public static void Display(int featureEtid, FeatureUnlockedPrompt prompt) =>
        ServiceLocator.UI.ShowDialog(new FeatureUnlockedDialogParams { FeatureEtid = featureEtid, Prompt = prompt, AssetName = prompt.DialogAsset.Path });

    /// <summary>The back key closes the announcement, and the player stays at home.</summary>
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
