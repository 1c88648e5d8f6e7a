namespace Studio.Engine;

/// <summary>How an object wants to be sized and placed by the layout around it.</summary>
public sealed class LayoutItem : Component
{
    [TemplateField] private bool _isIgnored;
    [TemplateField] private bool _autoWidth;
    [TemplateField] private bool _autoHeight;
    [TemplateField] private float _grow;
    [TemplateField] private float _minWidth;

    /// <summary>The layout group above leaves the object where it is.</summary>
    public bool IsIgnored { get => _isIgnored; set => Set(ref _isIgnored, value); }

    /// <summary>The width follows the content (text, picture, layout group).</summary>
    public bool AutoWidth { get => _autoWidth; set => Set(ref _autoWidth, value); }

    /// <summary>The height follows the content at the present width.</summary>
    public bool AutoHeight { get => _autoHeight; set => Set(ref _autoHeight, value); }

    /// <summary>The least that an automatic width comes to.</summary>
    public float MinWidth { get => _minWidth; set => Set(ref _minWidth, value); }

    /// <summary>The share of the free room in a row or column that the object takes.</summary>
    public float Grow { get => _grow; set => Set(ref _grow, value); }

    private void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            OwnerOrNull?.MarkLayoutChanged();
        }
    }
}
