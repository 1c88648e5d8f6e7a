namespace Studio.Engine;

/// <summary>Fades an object with all below it, and says whether touches reach them.</summary>
public sealed class CanvasGroup : Component
{
    [TemplateField] private float _alpha = 1;
    [TemplateField] private bool _isPale;
    [TemplateField] private bool _isInteractable = true;
    [TemplateField] private bool _blocksTouches = true;

    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha != value)
            {
                _alpha = value;
                OwnerOrNull?.MarkMoved();
            }
        }
    }

    /// <summary>Makes the object and all below it pale, as if switched off.</summary>
    public bool IsPale
    {
        get => _isPale;
        set
        {
            if (_isPale != value)
            {
                _isPale = value;
                OwnerOrNull?.MarkMoved();
            }
        }
    }

    /// <summary>Off: what is inside gets no touches, yet still covers what lies behind.</summary>
    public bool IsInteractable { get => _isInteractable; set => _isInteractable = value; }

    /// <summary>Off: touches pass through to what lies behind.</summary>
    public bool BlocksTouches { get => _blocksTouches; set => _blocksTouches = value; }
}
