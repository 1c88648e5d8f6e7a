using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

/// <summary>A node of a word graph under construction, with its children by letter and the payload of the word that ends here.</summary>
public sealed class Node<TPayload>(NodeChildren<TPayload> children)
{
    public Node()
        : this(new NodeChildren<TPayload>())
    {
    }

    /// <summary>The default value if no word ends here.</summary>
    public TPayload? Payload { get; set; }

    [MemberNotNullWhen(true, nameof(Payload))]
    public bool HasPayload => !EqualityComparer<TPayload>.Default.Equals(Payload, default);

    public bool HasChildren => children.Count > 0;

    public NodeChildren<TPayload> Children => children;

    public IEnumerable<(char Letter, Node<TPayload> Node)> SortedChildren => children.OrderBy(child => child.Letter);

    public Node<TPayload> GetOrAddEdge(char letter)
    {
        var child = children.Find(letter);
        if (child is null)
        {
            children[letter] = child = new Node<TPayload>();
        }

        return child;
    }

    public Node<TPayload>? GetChild(char letter) => children.Find(letter);

    /// <summary>Returns every reachable node once, starting with this one. Parents come before their children.</summary>
    public IReadOnlyList<Node<TPayload>> GetAllDistinctNodes()
    {
        var found = new List<Node<TPayload>> { this };
        var seen = new HashSet<Node<TPayload>> { this };
        var open = new Stack<(Node<TPayload> Node, int Next)>();
        open.Push((this, 0));
        while (open.TryPop(out var top))
        {
            if (top.Next == top.Node.Children.Count)
            {
                continue;
            }

            open.Push((top.Node, top.Next + 1));
            var child = top.Node.Children[top.Next].Node;
            if (seen.Add(child))
            {
                found.Add(child);
                open.Push((child, 0));
            }
        }

        return found;
    }

    public int GetRecursiveChildNodeCount() => GetAllDistinctNodes().Count;
}
