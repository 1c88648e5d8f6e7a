namespace Studio.Engine;

/// <summary>Fades an object with all below it, and says whether touches reach them.</summary>
public sealed class CanvasGroup : Component
{
    [field: TemplateField] public float Alpha { get; set => Set(ref field, value, static node => node.MarkMoved()); } = 1;

    /// <summary>Makes the object and all below it pale, as if switched off.</summary>
    [field: TemplateField] public bool IsPale { get; set => Set(ref field, value, static node => node.MarkMoved()); }

    /// <summary>Off: what is inside gets no touches, yet still covers what lies behind.</summary>
    [field: TemplateField] public bool IsInteractable { get; set; } = true;

    /// <summary>Off: touches pass through to what lies behind.</summary>
    [field: TemplateField] public bool BlocksTouches { get; set; } = true;
}
