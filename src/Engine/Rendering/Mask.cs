namespace Studio.Engine;

/// <summary>Cuts everything below the object off at its rect, with round corners where a radius is given.</summary>
public sealed class Mask : Component
{
    [field: TemplateField] public float Radius { get; set => Set(ref field, value, static node => node.MarkChanged()); }

    /// <summary>How far inside its edges the content fades out.</summary>
    [field: TemplateField] public Insets Soft { get; set => Set(ref field, value, static node => node.MarkChanged()); }
}
