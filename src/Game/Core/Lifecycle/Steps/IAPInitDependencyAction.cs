/*
 * Starts the store connection without awaiting it, so the step completes at once, and a connection
 * that fails later goes to WrapErrors instead of failing the step.
 */
namespace Studio.Game;

/// <summary>Starts connecting to the store. Its products are loaded later.</summary>
public sealed class IAPInitDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() => [typeof(EntityTemplateInitDependencyAction), typeof(IdentifyPlayerDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_iap");

    public override Task Execute()
    {
        ServiceLocator.IapManager.Init().WrapErrors();
        OnComplete();
        return Task.CompletedTask;
    }
}
