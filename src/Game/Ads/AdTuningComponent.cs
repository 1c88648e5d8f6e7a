namespace Studio.Game;

/// <summary>Sets how often an unsolicited advert or prompt may be shown.</summary>
public sealed partial class AdTuningComponent
{
    public EntityTemplate? EntityTemplate { get; private set; }

    public FeatureComponent? Feature { get; private set; }

    /// <summary>Connects this component to its template.</summary>
    public void Init(EntityTemplate et)
    {
        EntityTemplate = et;
        Feature = et.Components.Feature;
    }

    /// <summary>
    /// Returns the tuning for the current player: that of the first experiment whose requirements are met, otherwise the template's own.
    /// </summary>
    public static AdTuningComponent? Get(int etid)
    {
        var tuning = GameState.Player.GetEntityTemplateById(etid)?.Components?.AdTuning;
        return tuning?.ExperimentalTuning.FirstOrDefault(
            t => ServiceLocator.Requirements.CheckRequirements(t.Requirements, GameState.Player, GameTime.Now)) ?? tuning;
    }
}
