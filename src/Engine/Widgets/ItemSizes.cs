using System.Runtime.CompilerServices;

namespace Studio.Engine;

/// <summary>Caches the measured sizes of a list's items. Most items are at the same index as when the list was last shown.</summary>
internal sealed class ItemSizes
{
    private readonly ConditionalWeakTable<object, object> _byItem = [];
    private readonly List<(object Item, float Size)> _byPlace = [];

    public bool TryFind(object item, int place, out float size)
    {
        if (place < _byPlace.Count && ReferenceEquals(_byPlace[place].Item, item))
        {
            size = _byPlace[place].Size;
            return true;
        }

        bool isKnown = _byItem.TryGetValue(item, out object? known);
        size = isKnown ? (float)known! : 0;
        if (isKnown)
        {
            Place(item, place, size);
        }

        return isKnown;
    }

    public void Keep(object item, int place, float size)
    {
        _byItem.Add(item, size);
        Place(item, place, size);
    }

    /// <summary>Lists request their items in order.</summary>
    private void Place(object item, int place, float size)
    {
        if (place < _byPlace.Count)
        {
            _byPlace[place] = (item, size);
        }
        else
        {
            _byPlace.Add((item, size));
        }
    }
}
