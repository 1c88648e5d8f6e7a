namespace Studio.Engine;

/// <summary>Lifts an object with all below it out of the drawing order: above everything with a lower order.</summary>
public sealed class SortingOverride : Component
{
    [TemplateField] private int _order = 1;

    public int Order
    {
        get => _order;
        set
        {
            _order = value;
            OwnerOrNull?.MarkChanged();
        }
    }
}
