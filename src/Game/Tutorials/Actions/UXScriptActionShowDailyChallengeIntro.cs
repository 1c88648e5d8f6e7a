/*
 * Opens the general dialog for unlocked features with a prompt built here, whose asset path
 * selects the daily challenge's layout, so the script's content needn't supply one.
 */
namespace Studio.Game;

/// <summary>Introduces the daily challenge.</summary>
public sealed partial class UXScriptActionShowDailyChallengeIntro : IUXScriptAction
{
    private const string Dialog = "UI/DailyChallenge/DailyChallengeNewFeatureDialog";

    public bool OpensDialog => true;

    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig) =>
        FeatureUnlockedDialog.Display(KnownETs.FeatureDailyChallenge, new FeatureUnlockedPrompt { DialogAsset = new AssetRef { Path = Dialog } });
}
