namespace Studio.Game;

/// <summary>Asks whether adverts may track the player.</summary>
public sealed class EarlyATTDependencyAction : BaseDependencyAction
{
    public override int TimeOutSeconds => Unlimited;

    public override List<Type> GetDependencies() =>
    [
        typeof(IdentifyPlayerDependencyAction),
        typeof(SocialInitDependencyAction),
        typeof(LocalizationInitDependencyAction),
        typeof(FontsInitDependencyAction),
        typeof(ComplianceInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_early_att");

    public override Task Execute()
    {
        // Nothing tracks the player on this platform, so there is nothing to ask.
        OnComplete();
        return Task.CompletedTask;
    }
}
