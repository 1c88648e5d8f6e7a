namespace Studio.Engine;

/// <summary>Remembers which objects wait for their layout group, and places them when somebody looks.</summary>
internal sealed class LayoutSettler
{
    private readonly HashSet<SceneObject> _waiting = [];
    private bool _isSettling;

    /// <summary>What is still being built is not placed yet, whoever looks.</summary>
    public bool IsHeld { get; set; }

    public void Mark(SceneObject node)
    {
        // A size climbs as long as the parent places or measures its children, or is filled by them: the topmost settles all below.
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
            // Placing one group can resize another; a few rounds settle every sane layout.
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
