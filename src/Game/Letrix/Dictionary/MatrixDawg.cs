/*
 * Reads a word graph in the layout that Serializer.SaveAsMatrixDawg writes after its version
 * number, and answers lookups by stepping from table cell to table cell. The constructor fills the
 * arrays in stream order, and nothing changes them afterwards. Lookups turn letters into node
 * indices through GetPath, which relies on GetCell to choose between the table for nodes with a
 * payload and the one for nodes without. A node index below the payload count is also the index of
 * its payload.
 */
using System.Text;

namespace Studio.Game;

/// <summary>
/// A word graph with a column for each letter: a lookup takes one step per letter, but it needs much memory. Its nodes are ordered: payload and
/// edges, payload only, edges only, neither.
/// </summary>
public sealed class MatrixDawg<TPayload> : IDawg<TPayload>
{
    private readonly TPayload[] _payloads;
    private readonly int[,] _children1;
    private readonly int[,] _children0;
    private readonly char[] _indexToChar;
    private readonly ushort[] _charToIndexPlusOne;
    private readonly int _nodeCount;
    private readonly int _rootNodeIndex;
    private readonly char _firstChar;

    public MatrixDawg(BinaryReader reader, Func<BinaryReader, TPayload> readPayload)
    {
        _nodeCount = reader.ReadInt32();
        _rootNodeIndex = reader.ReadInt32();
        // A root of -1 means that there is no root, so each search ends at -1.
        reader.Check(_rootNodeIndex >= -1 && _rootNodeIndex < _nodeCount);
        _payloads = reader.ReadArray(readPayload);
        reader.Check(_payloads.Length <= _nodeCount);
        _indexToChar = reader.ReadAlphabet();
        _charToIndexPlusOne = CharToIndexPlusOneMap.Get(_indexToChar);
        _firstChar = _indexToChar.FirstOrDefault();
        // Needs the alphabet and the node count from above: they give the table its width and the
        // limit for child indices.
        _children1 = ReadChildren(reader, _payloads.Length);
        _children0 = ReadChildren(reader, _nodeCount - _payloads.Length);
    }

    public TPayload? this[IEnumerable<char> word] => GetPayload(Find(word));

    /// <summary>
    /// The root is in the path too, hence the minus one: if only "ca" of "cat" exists, the path is
    /// root, c, a, -1, which gives 3 - 1 = 2.
    /// </summary>
    public int GetLongestCommonPrefixLength(IEnumerable<char> word) => GetPath(word).Count(node => node >= 0) - 1;

    public IEnumerable<(string Word, TPayload Payload)> MatchPrefix(IEnumerable<char> prefix)
    {
        string text = prefix.AsString();
        int node = Find(text);
        if (node < 0)
        {
            yield break;
        }

        var sb = new StringBuilder(text);
        if (HasPayload(node))
        {
            yield return (sb.ToString(), _payloads[node]);
        }

        // Each entry is a node on the current path with the next column to try, which replaces
        // recursion.
        var open = new Stack<(int Node, int Column)>();
        open.Push((node, 0));
        while (open.TryPop(out var at))
        {
            int column = at.Column;
            while (column < _indexToChar.Length && GetCell(at.Node, column) == 0)
            {
                column++;
            }

            if (column < _indexToChar.Length)
            {
                int child = GetCell(at.Node, column) - 1;
                sb.Append(_indexToChar[column]);
                // The parent goes below its child, so it resumes at the next column once the
                // child's subtree is done.
                open.Push((at.Node, column + 1));
                open.Push((child, 0));
                if (HasPayload(child))
                {
                    yield return (sb.ToString(), _payloads[child]);
                }
            }
            else if (open.Count > 0)
            {
                // Removes the letter that led to the finished node. The start node has none, so
                // the prefix stays.
                sb.Length--;
            }
        }
    }

    public IEnumerable<(string Word, TPayload Payload)> GetPrefixes(IEnumerable<char> key) => throw new NotSupportedException();

    public int GetNodeCount() => _nodeCount;

    public (string Word, TPayload Payload) GetRandomItem(Random random) => throw new NotSupportedException();

    /// <summary>
    /// Reads a row for each node that has edges. For each letter, it contains the index of the next node plus one, or 0 if there is none.
    /// </summary>
    private int[,] ReadChildren(BinaryReader reader, int nodes)
    {
        uint rows = reader.ReadUInt32();
        reader.Check(rows <= nodes);
        reader.CheckCount(rows, 1);
        int[,] table = new int[rows, _indexToChar.Length];
        for (int row = 0; row < rows; row++)
        {
            // The count can be anything from 0 to the alphabet's length, hence the plus one. It
            // must match Serializer.WriteChildren: with 256 letters, the count takes two bytes but
            // a column only one.
            for (int left = YaleReader.ReadInt(reader, _indexToChar.Length + 1); left > 0; left--)
            {
                int column = YaleReader.ReadInt(reader, _indexToChar.Length);
                int child = reader.ReadInt32();
                reader.Check(column < _indexToChar.Length && (uint)child < (uint)_nodeCount);
                // Stored plus one because the cells of a new array are 0, which then means no
                // edge.
                table[row, column] = child + 1;
            }
        }

        return table;
    }

    private int GetChildIndexPlusOne(int node, char letter)
    {
        // A letter before the first one gives a negative place, which the cast to uint turns into
        // a huge number, so one comparison rejects both sides.
        int place = letter - _firstChar;
        int index = (uint)place < (uint)_charToIndexPlusOne.Length ? _charToIndexPlusOne[place] : 0;
        return index == 0 ? 0 : GetCell(node, index - 1);
    }

    private int GetCell(int node, int column)
    {
        var (table, row) = node < _payloads.Length ? (_children1, node) : (_children0, node - _payloads.Length);
        // Nodes without edges are last in their group and have no row, so a row past the end means
        // no edge. With 3 payloads, node 5 is row 2 of the second table.
        return (uint)row < (uint)table.GetLength(0) ? table[row, column] : 0;
    }

    /// <summary>
    /// Returns at least the root, so Find can take the last element. A missing letter adds a single
    /// -1 and ends the path.
    /// </summary>
    private IEnumerable<int> GetPath(IEnumerable<char> word)
    {
        int node = _rootNodeIndex;
        yield return node;
        foreach (char letter in word)
        {
            if (node < 0)
            {
                yield break;
            }

            node = GetChildIndexPlusOne(node, letter) - 1;
            yield return node;
        }
    }

    private int Find(IEnumerable<char> word) => GetPath(word).Last();

    private TPayload? GetPayload(int node) => (uint)node < (uint)_payloads.Length ? _payloads[node] : default;

    /// <summary>
    /// A payload equal to the default value, such as 0 for a number, counts as none.
    /// </summary>
    private bool HasPayload(int node) => !EqualityComparer<TPayload>.Default.Equals(GetPayload(node), default);
}
