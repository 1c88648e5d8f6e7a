namespace Studio.Engine;

/// <summary>How an object is sized and placed by the layout group around it.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>The layout group ignores this object.</summary>
    [field: TemplateField] public bool IsIgnored { get; set => Set(ref field, value); }

    /// <summary>The width follows the content (text, picture, layout group).</summary>
    [field: TemplateField] public bool AutoWidth { get; set => Set(ref field, value); }

    /// <summary>The height follows the content at the current width.</summary>
    [field: TemplateField] public bool AutoHeight { get; set => Set(ref field, value); }

    /// <summary>The minimum of an automatic width.</summary>
    [field: TemplateField] public float MinWidth { get; set => Set(ref field, value); }

    /// <summary>The share of the free space in a row or column that the object takes.</summary>
    [field: TemplateField] public float Grow { get; set => Set(ref field, value); }

    private void Set<T>(ref T field, T value) => Set(ref field, value, static node => node.MarkLayoutChanged());
}
