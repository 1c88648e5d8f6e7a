namespace Studio.Engine;

/// <summary>Queues objects whose layout is out of date, and updates them when a size or position is read.</summary>
internal sealed class LayoutSettler
{
    private readonly HashSet<SceneObject> _waiting = [];
    private bool _isSettling;

    /// <summary>While true, nothing is laid out, because objects are still being built.</summary>
    public bool IsHeld { get; set; }

    public void Mark(SceneObject node)
    {
        // A change of size affects the ancestors that place or measure their children or are filled by them, so the layout is updated from the
        // topmost of these.
        SceneObject? top = null;
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.LayoutGroup is not null || above.LayoutItem is { AutoWidth: true } or { AutoHeight: true })
            {
                top = above;
            }
            else if (!ReferenceEquals(above, node) && !LayoutMeasure.Fills(above))
            {
                break;
            }
        }

        if (top is not null)
        {
            _waiting.Add(top);
        }
    }

    public void Settle()
    {
        if (_waiting.Count == 0 || _isSettling || IsHeld)
        {
            return;
        }

        _isSettling = true;
        try
        {
            // Placing one group can resize another. A few rounds are enough for every sensible layout.
            for (int round = 0; round < 8 && _waiting.Count > 0; round++)
            {
                var batch = _waiting.ToArray();
                _waiting.Clear();
                foreach (var node in batch.OrderBy(Depth))
                {
                    if (!node.IsDestroyed)
                    {
                        Settle(node);
                    }
                }
            }
        }
        finally
        {
            _isSettling = false;
        }
    }

    private static void Settle(SceneObject node)
    {
        try
        {
            LayoutMeasure.Settle(node);
        }
        catch (Exception e)
        {
            node.Scene?.App.Log.Error($"{node.Path} can't be laid out", e);
        }
    }

    private static int Depth(SceneObject node)
    {
        int depth = 0;
        for (var above = node.Parent; above is not null; above = above.Parent)
        {
            depth++;
        }

        return depth;
    }
}
