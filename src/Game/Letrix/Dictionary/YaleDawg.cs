using System.Text;

namespace Studio.Game;

/// <summary>The compact word graph used for the game's dictionaries. Nodes with a payload come first.</summary>
public sealed class YaleDawg<TPayload> : IDawg<TPayload>
{
    private readonly TPayload[] _payloads;
    private readonly char[] _indexToChar;
    private readonly int[] _firstChildForNode;
    private readonly YaleChild[] _children;
    private readonly YaleGraph _graph;

    public YaleDawg(BinaryReader reader, Func<BinaryReader, TPayload> readPayload)
    {
        int nodeCount = reader.ReadInt32();
        int root = reader.ReadInt32();
        reader.Check(root >= -1 && root < nodeCount);
        _payloads = reader.ReadArray(readPayload);
        // All these nodes must have a payload: in a file with gaps, words would be missing.
        reader.Check(_payloads.Length <= nodeCount && Array.IndexOf(_payloads, default) < 0);
        _indexToChar = reader.ReadAlphabet();
        (_firstChildForNode, _children) = YaleReader.ReadChildren(_indexToChar, nodeCount, reader);
        _graph = new YaleGraph(_children, _firstChildForNode, CharToIndexPlusOneMap.Get(_indexToChar), root, _indexToChar);
    }

    public TPayload? this[IEnumerable<char> word] => GetPayload(_graph.Find(word.AsString()));

    public int GetLongestCommonPrefixLength(IEnumerable<char> word) => _graph.GetPath(word).Count(node => node >= 0) - 1;

    public IEnumerable<(string Word, TPayload Payload)> MatchPrefix(IEnumerable<char> prefix)
    {
        string text = prefix.AsString();
        var sb = new StringBuilder(text);
        foreach (int node in _graph.MatchPrefix(sb, _graph.Find(text)))
        {
            if (node < _payloads.Length)
            {
                yield return (sb.ToString(), _payloads[node]);
            }
        }
    }

    public IEnumerable<(string Word, TPayload Payload)> GetPrefixes(IEnumerable<char> key)
    {
        string text = key.AsString();
        int length = 0;
        foreach (int node in _graph.GetPath(text))
        {
            if (node >= 0 && node < _payloads.Length)
            {
                yield return (text[..length], _payloads[node]);
            }

            length++;
        }
    }

    public int GetNodeCount() => _graph.NodeCount;

    /// <summary>
    /// Starts at the last node of a random word and follows random edges back to the root. Each letter requires a search through all edges, so don't
    /// call this every frame.
    /// </summary>
    public (string Word, TPayload Payload) GetRandomItem(Random random)
    {
        if (_payloads.Length == 0)
        {
            throw new InvalidOperationException("The dictionary is empty.");
        }

        int node = random.Next(_payloads.Length);
        var payload = _payloads[node];
        var word = new StringBuilder();
        while (node != _graph.RootNodeIndex)
        {
            int[] edges = [.. Enumerable.Range(0, _children.Length).Where(edge => _children[edge].Index == node)];
            int edge = edges[random.Next(edges.Length)];
            word.Insert(0, _indexToChar[_children[edge].CharIndex]);
            node = OwnerOf(edge);
        }

        return (word.ToString(), payload);
    }

    private TPayload? GetPayload(int node) => (uint)node < (uint)_payloads.Length ? _payloads[node] : default;

    /// <summary>
    /// Returns the node that an edge belongs to: the last one whose edges start at or before it. Nodes without edges can have the same start.
    /// </summary>
    private int OwnerOf(int edge)
    {
        int low = 0;
        int high = _graph.NodeCount - 1;
        while (low < high)
        {
            int middle = (low + high + 1) >>> 1;
            (low, high) = _firstChildForNode[middle] <= edge ? (middle, high) : (low, middle - 1);
        }

        return low;
    }
}
