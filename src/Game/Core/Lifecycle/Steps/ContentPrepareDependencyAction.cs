/*
 * Initializes the features from GameState.Player, which IdentifyPlayerDependencyAction sets, hence
 * the dependency. The work is synchronous, so the step is complete before Execute returns.
 */
namespace Studio.Game;

/// <summary>Determines which features the player has.</summary>
public sealed class ContentPrepareDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() => [typeof(IdentifyPlayerDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_content_prepare");

    public override Task Execute()
    {
        ServiceLocator.Features.Init(GameState.Player);
        OnComplete();
        return Task.CompletedTask;
    }
}
