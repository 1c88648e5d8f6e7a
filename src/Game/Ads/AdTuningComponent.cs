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
}
