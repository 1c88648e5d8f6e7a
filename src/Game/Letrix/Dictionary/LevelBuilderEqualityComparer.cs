using System.Runtime.CompilerServices;

namespace Studio.Game;

/// <summary>Nodes are equal if their payloads are equal and the same letters lead to the same child nodes.</summary>
public sealed class LevelBuilderEqualityComparer<TPayload>(IEqualityComparer<TPayload?> payloadComparer) : IEqualityComparer<Node<TPayload>>
{
    public bool Equals(Node<TPayload>? x, Node<TPayload>? y)
    {
        if (x is null || y is null || x.Children.Count != y.Children.Count || !payloadComparer.Equals(x.Payload, y.Payload))
        {
            return x == y;
        }

        for (int i = 0; i < x.Children.Count; i++)
        {
            if (y.GetChild(x.Children[i].Letter) != x.Children[i].Node)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Independent of the order of the children.</summary>
    public int GetHashCode(Node<TPayload> node)
    {
        int hash = node.Payload is { } payload ? payloadComparer.GetHashCode(payload) : 0;
        for (int i = 0; i < node.Children.Count; i++)
        {
            hash += HashCode.Combine(node.Children[i].Letter, RuntimeHelpers.GetHashCode(node.Children[i].Node));
        }

        return hash;
    }
}
