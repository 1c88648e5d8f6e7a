using SkiaSharp;

namespace Studio.Engine;

/// <summary>Pictures that were drawn once for all who show the same. All apps of a process share them; those that were not used for long make room.</summary>
/// <param name="mostBytes">For how many pixels there is room.</param>
internal sealed class KeptPictures<TKey>(int mostBytes) where TKey : notnull
{
    private readonly Dictionary<TKey, LinkedListNode<(TKey Key, SKImage Picture)>> _known = [];
    private readonly LinkedList<(TKey Key, SKImage Picture)> _byUse = new();
    private int _bytes;

    /// <summary>Gives null where it was not drawn yet.</summary>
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
