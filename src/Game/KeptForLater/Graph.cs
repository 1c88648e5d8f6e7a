/*
 * Add links nodes in both directions, and CountCycles walks the simple paths from each node,
 * storing the node set of each closed path in a hash set whose size is the answer.
 */
namespace Studio.Game;

/// <summary>A small undirected graph that counts its cycles. Cycles through the same nodes count as one.</summary>
public sealed class Graph
{
    public List<Node> Nodes { get; } = [];

    public Dictionary<object, Node> UniqueNodes { get; } = [];

    public void Add(object data, IEnumerable<object> neighbors)
    {
        var node = FindOrMake(data);
        foreach (var neighbor in neighbors.Select(FindOrMake))
        {
            Join(neighbor, node);
            Join(node, neighbor);
        }
    }

    public int CountCycles()
    {
        var cycles = new HashSet<string>();
        foreach (var node in Nodes)
        {
            Search(node, [node], cycles);
        }

        return cycles.Count;
    }

    /// <summary>
    /// Extends the shared path depth first. Each call must remove the node it added, or later
    /// branches would take it as visited.
    /// </summary>
    private static void Search(Node end, List<Node> path, HashSet<string> cycles)
    {
        foreach (var neighbor in path[^1].Neighbors)
        {
            if (!path.Contains(neighbor))
            {
                path.Add(neighbor);
                Search(end, path, cycles);
                path.RemoveAt(path.Count - 1);
            }
            else if (path.Count > 2 && neighbor == end)
            {
                // At least three nodes are needed, so going back over one edge is no cycle.
                // Sorting gives a triangle of nodes 0, 1 and 2 the key "0,1,2" from each start and
                // direction.
                cycles.Add(string.Join(',', path.Select(n => n.NodeIndex).Order()));
            }
        }
    }

    private static void Join(Node from, Node to)
    {
        if (!from.Neighbors.Contains(to))
        {
            from.Neighbors.Add(to);
        }
    }

    private Node FindOrMake(object data)
    {
        if (!UniqueNodes.TryGetValue(data, out var node))
        {
            node = new Node(data, Nodes.Count);
            Nodes.Add(node);
            UniqueNodes.Add(data, node);
        }

        return node;
    }
}
