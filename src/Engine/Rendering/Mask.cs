namespace Studio.Engine;

/// <summary>Cuts everything below the object off at its rect, with round corners where a radius is given.</summary>
public sealed class Mask : Component
{
    [TemplateField] private float _radius;

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            OwnerOrNull?.MarkChanged();
        }
    }
}
