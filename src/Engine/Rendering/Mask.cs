namespace Studio.Engine;

/// <summary>Cuts everything below the object off at its rect, with round corners where a radius is given.</summary>
public sealed class Mask : Component
{
    [TemplateField] private float _radius;
    [TemplateField] private Insets _soft;

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            OwnerOrNull?.MarkChanged();
        }
    }

    /// <summary>How far inside its edges the content fades out.</summary>
    public Insets Soft
    {
        get => _soft;
        set
        {
            if (_soft != value)
            {
                _soft = value;
                OwnerOrNull?.MarkChanged();
            }
        }
    }
}
