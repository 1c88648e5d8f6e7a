using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// The pictures of painted surfaces, for drawing without a GPU: shadows, rays and gradients are painted once for all panels of a
/// style and size. All apps of a process share them; those that were not used for long make room.
/// </summary>
internal static class SurfacePictures
{
    private const int MostBytes = 48 << 20;
    private static readonly Dictionary<Key, LinkedListNode<(Key Key, SKImage Picture)>> Known = [];
    private static readonly LinkedList<(Key Key, SKImage Picture)> ByUse = new();
    private static int _bytes;

    /// <summary>A surface at a size, at a number of pixels per unit, its corner so far beyond a whole pixel.</summary>
    public readonly record struct Key(SurfaceStyle Style, SKSize Size, float Density, SKPoint Phase);

    /// <summary>Gives the picture, or null where the surface was not painted yet.</summary>
    public static SKImage? Find(in Key key)
    {
        lock (Known)
        {
            if (!Known.TryGetValue(key, out var node))
            {
                return null;
            }

            ByUse.Remove(node);
            ByUse.AddFirst(node);
            return node.Value.Picture;
        }
    }

    public static void Add(in Key key, SKImage picture)
    {
        lock (Known)
        {
            if (Known.ContainsKey(key))
            {
                return;
            }

            Known[key] = ByUse.AddFirst((key, picture));
            _bytes += picture.Info.BytesSize;
            while (_bytes > MostBytes && ByUse.Last is { } oldest)
            {
                // Another thread may be drawing it: the collector frees it.
                ByUse.RemoveLast();
                Known.Remove(oldest.Value.Key);
                _bytes -= oldest.Value.Picture.Info.BytesSize;
            }
        }
    }
}
