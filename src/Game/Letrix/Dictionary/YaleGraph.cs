using System.Text;

namespace Studio.Game;

/// <summary>A word graph in a few flat arrays, without an object for each node. -1 means no node.</summary>
public sealed class YaleGraph(YaleChild[] children, int[] firstChildForNode, ushort[] charToIndexPlusOne, int rootNodeIndex, char[] indexToChar)
{
    /// <summary>The maximum number of edges per node for a typical alphabet.</summary>
    private const int FewEdges = 40;

    private readonly char _firstChar = indexToChar.FirstOrDefault();

    public int RootNodeIndex => rootNodeIndex;

    public int NodeCount => firstChildForNode.Length - 1;

    public bool IsLeaf(int node) => firstChildForNode[node] == firstChildForNode[node + 1];

    /// <summary>Returns the index of a node's edge, or a negative number if it has none for this letter.</summary>
    public int GetChildIndex(int node, char letter)
    {
        int place = letter - _firstChar;
        int index = (uint)place < (uint)charToIndexPlusOne.Length ? charToIndexPlusOne[place] - 1 : -1;
        if (index < 0)
        {
            return -1;
        }

        int low = firstChildForNode[node];
        int high = firstChildForNode[node + 1] - 1;
        while (low <= high)
        {
            int middle = (low + high) >>> 1;
            int found = children[middle].CharIndex;
            if (found == index)
            {
                return middle;
            }

            if (found < index)
            {
                low = middle + 1;
            }
            else
            {
                high = middle - 1;
            }
        }

        return ~low;
    }

    /// <summary>Returns the node for a whole word.</summary>
    public int Find(ReadOnlySpan<char> word) => Find(word, rootNodeIndex);

    /// <summary>Most nodes have so few edges that a linear search is fastest.</summary>
    public int Find(ReadOnlySpan<char> word, int node)
    {
        var (edges, first, map) = (children, firstChildForNode, charToIndexPlusOne);
        foreach (char letter in word)
        {
            int place = letter - _firstChar;
            if (node < 0 || (uint)place >= (uint)map.Length)
            {
                return -1;
            }

            // Becomes negative for characters that aren't in the alphabet.
            int index = map[place] - 1;
            int edge = first[node];
            int end = first[node + 1];
            if (end - edge > FewEdges)
            {
                edge = Math.Max(GetChildIndex(node, letter), -1);
            }
            else
            {
                while (edge < end && edges[edge].CharIndex < index)
                {
                    edge++;
                }
            }

            node = (uint)edge < (uint)end && edges[edge].CharIndex == index ? edges[edge].Index : -1;
        }

        return node;
    }

    /// <summary>Returns the root and the node after each letter. Ends with -1 if the word leaves the graph.</summary>
    public IEnumerable<int> GetPath(IEnumerable<char> word)
    {
        int node = rootNodeIndex;
        yield return node;
        if (node < 0)
        {
            yield break;
        }

        foreach (char letter in word)
        {
            int edge = GetChildIndex(node, letter);
            node = edge < 0 ? -1 : children[edge].Index;
            yield return node;
            if (node < 0)
            {
                yield break;
            }
        }
    }

    /// <summary>Returns a node and all nodes below it in alphabetical order. The string builder always has the letters of the current node.</summary>
    public IEnumerable<int> MatchPrefix(StringBuilder sb, int node)
    {
        if (node < 0)
        {
            yield break;
        }

        yield return node;
        var open = new Stack<(int Next, int End)>();
        open.Push((firstChildForNode[node], firstChildForNode[node + 1]));
        while (open.TryPop(out var edges))
        {
            if (edges.Next < edges.End)
            {
                var child = children[edges.Next];
                open.Push((edges.Next + 1, edges.End));
                open.Push((firstChildForNode[child.Index], firstChildForNode[child.Index + 1]));
                sb.Append(indexToChar[child.CharIndex]);
                yield return child.Index;
            }
            else if (open.Count > 0)
            {
                sb.Length--;
            }
        }
    }

    /// <summary>Returns all prefixes of stored words that have one of the given letters at each position.</summary>
    public IEnumerable<(string Word, int Node)> MatchTree(IEnumerable<IEnumerable<char>> tree) =>
        rootNodeIndex < 0 ? [] : MatchTree([.. tree], 0, new StringBuilder(), rootNodeIndex);

    private IEnumerable<(string Word, int Node)> MatchTree(IEnumerable<char>[] tree, int place, StringBuilder sb, int node)
    {
        if (place == tree.Length)
        {
            yield return (sb.ToString(), node);
            yield break;
        }

        foreach (char letter in tree[place])
        {
            int edge = GetChildIndex(node, letter);
            if (edge < 0)
            {
                continue;
            }

            sb.Append(letter);
            foreach (var match in MatchTree(tree, place + 1, sb, children[edge].Index))
            {
                yield return match;
            }

            sb.Length--;
        }
    }
}
