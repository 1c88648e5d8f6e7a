/*
 * Creates the feature bar, stores it in GameState, places it under its canvas and only then
 * initializes it.
 */
namespace Studio.Game;

/// <summary>Creates the feature bar of the home tab.</summary>
public sealed class FeatureBarInitDependencyAction : BaseDependencyAction
{
    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() =>
        [typeof(IdentifyPlayerDependencyAction), typeof(SocialInitDependencyAction), typeof(RewardedUserDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_feature_bar");

    public override async Task Execute()
    {
        // Without an asset, GameState.FeatureBar keeps its old value and the step still completes,
        // so a missing bar doesn't stop the start.
        if (await ServiceLocator.AssetManager.CreateAsset<FeatureBar>("UI/Widgets/FeatureBar") is { } bar)
        {
            GameState.FeatureBar = bar;
            bar.SceneObject.SetParent(ServiceLocator.UI.FeatureBarCanvas);
            bar.Init();
        }

        OnComplete();
    }
}
