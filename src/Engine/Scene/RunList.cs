namespace Studio.Engine;

/// <summary>Components in the order in which they were enabled. They can be added and removed during iteration.</summary>
internal sealed class RunList
{
    private readonly Dictionary<Component, int> _places = [];
    private readonly List<Component?> _items = [];
    private int _holes;

    public void Add(Component component)
    {
        _places[component] = _items.Count;
        _items.Add(component);
    }

    public void Remove(Component component)
    {
        if (_places.Remove(component, out int place))
        {
            _items[place] = null;
            _holes++;
        }
    }

    /// <summary>Calls the action for all components that were there at the start, except those removed meanwhile.</summary>
    public void ForEach<T>(T state, Action<T, Component> action)
    {
        int count = _items.Count;
        for (int i = 0; i < count; i++)
        {
            if (_items[i] is { } component)
            {
                action(state, component);
            }
        }

        if (_holes > 32 && _holes > _items.Count / 2)
        {
            _items.RemoveAll(item => item is null);
            _holes = 0;
            for (int i = 0; i < _items.Count; i++)
            {
                _places[_items[i]!] = i;
            }
        }
    }
}
