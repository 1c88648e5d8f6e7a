namespace Studio.Game;

/// <summary>Makes a graph of a tree: branches that are equal become one.</summary>
public sealed class LevelBuilder<TPayload>(IEqualityComparer<TPayload?>? payloadComparer = null)
{
    private readonly LevelBuilderEqualityComparer<TPayload> _comparer = new(payloadComparer ?? EqualityComparer<TPayload?>.Default);

    /// <summary>
    /// Goes from the leaves up, so that the children of a node are those that stay when it is its turn. Equal nodes are equally high,
    /// so each height has its own map.
    /// </summary>
    public void MergeEnds(Node<TPayload> root)
    {
        var levels = new List<Dictionary<Node<TPayload>, Node<TPayload>>>();
        var stack = new Stack<StackFrame>();
        stack.Push(new StackFrame(root));
        while (stack.TryPeek(out var frame))
        {
            if (++frame.Position < frame.Node.Children.Count)
            {
                stack.Push(new StackFrame(frame.Node.Children[frame.Position].Node));
                continue;
            }

            stack.Pop();
            if (!stack.TryPeek(out var parent))
            {
                continue;
            }

            if (levels.Count == frame.Level)
            {
                levels.Add(new Dictionary<Node<TPayload>, Node<TPayload>>(_comparer));
            }

            if (!levels[frame.Level].TryAdd(frame.Node, frame.Node))
            {
                parent.Node.Children[parent.Node.Children[parent.Position].Letter] = levels[frame.Level][frame.Node];
            }

            parent.Level = Math.Max(parent.Level, frame.Level + 1);
        }
    }

    /// <summary>A node on the way down, with the place of the child that is being looked at and the node's height so far.</summary>
    private sealed class StackFrame(Node<TPayload> node)
    {
        public Node<TPayload> Node => node;

        public int Position { get; set; } = -1;

        public int Level { get; set; }
    }
}
