namespace Studio.Game;

/// <summary>Tells the player of a new feature. It has no picture yet and closes at once.</summary>
public static class FeatureUnlockedDialog
{
    private static readonly Logger _log = Logger.For(typeof(FeatureUnlockedDialog));

    public static void Display(int featureEtid, FeatureUnlockedPrompt prompt)
    {
        _log.Info($"Feature {featureEtid} can't be introduced yet, for want of {prompt.DialogAsset?.Path}");
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { NewFeatureDialogClosed = new() }, delay: true);
    }
}
