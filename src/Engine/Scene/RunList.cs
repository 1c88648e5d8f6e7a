namespace Studio.Engine;

/// <summary>Components in the order they were enabled; adding and removing is safe while the list runs.</summary>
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

    /// <summary>Runs all that were there at the beginning; one that was removed meanwhile is left out.</summary>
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
