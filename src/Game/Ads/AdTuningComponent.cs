namespace Studio.Game;

/// <summary>How often adverts may come between, or a prompt for them.</summary>
public sealed partial class AdTuningComponent
{
    public EntityTemplate? EntityTemplate { get; private set; }

    public FeatureComponent? Feature { get; private set; }

    /// <summary>Ties the tuning to the template that holds it.</summary>
    public void Init(EntityTemplate et)
    {
        EntityTemplate = et;
        Feature = et.Components.Feature;
    }

    /// <summary>What holds for the player now: the first experiment whose requirements pass, else the template's own tuning.</summary>
    public static AdTuningComponent? Get(int etid)
    {
        var tuning = GameState.Player.GetEntityTemplateById(etid)?.Components?.AdTuning;
        return tuning?.ExperimentalTuning.FirstOrDefault(
            t => ServiceLocator.Requirements.CheckRequirements(t.Requirements, GameState.Player, GameTime.Now)) ?? tuning;
    }
}
