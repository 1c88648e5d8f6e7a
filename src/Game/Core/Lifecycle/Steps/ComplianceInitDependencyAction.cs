namespace Studio.Game;

/// <summary>Asks for the player's consent where the law requires it.</summary>
public sealed class ComplianceInitDependencyAction : BaseDependencyAction
{
    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() =>
    [
        typeof(BootstrapDependencyAction),
        typeof(IdentifyPlayerDependencyAction),

        // The question needs texts and fonts in the player's language.
        typeof(LocalizationInitDependencyAction),
        typeof(FontsInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_compliance");

    public override async Task Execute()
    {
        if (!await ServiceLocator.Compliance.Init())
        {
            OnFailed("Compliance Init Failed", PanicSolution.Restart);
            return;
        }

        OnComplete();
    }
}
