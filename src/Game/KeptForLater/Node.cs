namespace Studio.Game;

/// <summary>A node of a <see cref="Graph"/>.</summary>
public sealed class Node(object data, int nodeIndex)
{
    public object Data { get; } = data;

    public int NodeIndex { get; } = nodeIndex;

    public List<Node> Neighbors { get; } = [];
}
