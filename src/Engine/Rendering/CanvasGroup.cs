namespace Studio.Engine;

/// <summary>Fades an object and everything below it, and controls whether they receive touches.</summary>
public sealed class CanvasGroup : Component
{
    [field: TemplateField] public float Alpha { get; set => Set(ref field, value, static node => node.MarkMoved()); } = 1;

    /// <summary>Greys out the object and everything below it.</summary>
    [field: TemplateField] public bool IsPale { get; set => Set(ref field, value, static node => node.MarkMoved()); }

    /// <summary>If false, the content gets no touches, but still blocks those for objects behind it.</summary>
    [field: TemplateField] public bool IsInteractable { get; set; } = true;

    /// <summary>If false, touches pass through to objects behind it.</summary>
    [field: TemplateField] public bool BlocksTouches { get; set; } = true;
}
