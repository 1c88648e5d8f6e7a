using SkiaSharp;

namespace Studio.Engine;

/// <summary>A cache of drawn pictures, shared by all apps of a process. The least recently used ones are dropped first.</summary>
/// <param name="mostBytes">The limit for the pixels of all pictures.</param>
internal sealed class KeptPictures<TKey>(int mostBytes) where TKey : notnull
{
    private readonly Dictionary<TKey, LinkedListNode<(TKey Key, SKImage Picture)>> _known = [];
    private readonly LinkedList<(TKey Key, SKImage Picture)> _byUse = new();
    private int _bytes;

    /// <summary>Returns null if the picture isn't cached.</summary>
    public SKImage? Find(in TKey key)
    {
        lock (_known)
        {
            if (!_known.TryGetValue(key, out var node))
            {
                return null;
            }

            _byUse.Remove(node);
            _byUse.AddFirst(node);
            return node.Value.Picture;
        }
    }

    public void Add(in TKey key, SKImage picture)
    {
        lock (_known)
        {
            if (_known.ContainsKey(key))
            {
                return;
            }

            _known[key] = _byUse.AddFirst((key, picture));
            _bytes += picture.Info.BytesSize;
            while (_bytes > mostBytes && _byUse.Last is { } oldest)
            {
                _byUse.RemoveLast();
                _known.Remove(oldest.Value.Key);
                _bytes -= oldest.Value.Picture.Info.BytesSize;
                DroppedPictures.Add(oldest.Value.Picture.Info.BytesSize);
            }
        }
    }

    public void Clear()
    {
        lock (_known)
        {
            DroppedPictures.Add(_bytes);
            _known.Clear();
            _byUse.Clear();
            _bytes = 0;
        }
    }
}
