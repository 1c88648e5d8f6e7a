namespace Studio.Engine;

/// <summary>Clips everything below the object to its rect, optionally with round corners.</summary>
public sealed class Mask : Component
{
    [field: TemplateField] public float Radius { get; set => Set(ref field, value, static node => node.MarkChanged()); }

    /// <summary>The distance from the edges over which the content fades out.</summary>
    [field: TemplateField] public Insets Soft { get; set => Set(ref field, value, static node => node.MarkChanged()); }
}
