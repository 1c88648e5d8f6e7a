namespace Studio.Game;

/// <summary>Turns a trie into a graph by merging equal subtrees.</summary>
public sealed class LevelBuilder<TPayload>(IEqualityComparer<TPayload?>? payloadComparer = null)
{
    private readonly LevelBuilderEqualityComparer<TPayload> _comparer = new(payloadComparer ?? EqualityComparer<TPayload?>.Default);

    /// <summary>
    /// Works from the leaves up, so that a node's children are already merged when it is compared. Equal nodes have equal heights, so each height has
    /// its own map.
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

    /// <summary>A node on the current path, with the index of the current child and the node's height so far.</summary>
    private sealed class StackFrame(Node<TPayload> node)
    {
        public Node<TPayload> Node => node;

        public int Position { get; set; } = -1;

        public int Level { get; set; }
    }
}
