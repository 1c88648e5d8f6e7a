using System.Text;

namespace Studio.Game;

/// <summary>A word graph of linked nodes: the output of a builder, and the oldest file format.</summary>
public sealed class OldDawg<TPayload>(Node<TPayload> root) : IDawg<TPayload>
{
    public Node<TPayload> Root => root;

    public TPayload? this[IEnumerable<char> word] => FindNode(word) is { } node ? node.Payload : default;

    /// <summary>Reads the format without a signature. Its first number, the node count, has already been read.</summary>
    public static OldDawg<TPayload> Load(BinaryReader reader, int nodeCount, Func<BinaryReader, TPayload> readPayload)
    {
        // A node takes at least one letter and the number of its children.
        reader.CheckCount(nodeCount, 3);
        int root = reader.ReadInt32();
        reader.Check(root >= 0 && root < nodeCount);
        char[] letters = new char[nodeCount];
        for (int i = 0; i < nodeCount; i++)
        {
            letters[i] = reader.ReadLetter();
        }

        var nodes = new Node<TPayload>[nodeCount];
        for (int i = 0; i < nodeCount; i++)
        {
            var node = nodes[i] = new Node<TPayload>();
            for (int left = reader.ReadInt16(); left > 0; left--)
            {
                // Children are stored before their parents, so there can be no cycle.
                int child = reader.ReadInt32();
                reader.Check(child >= 0 && child < i && node.GetChild(letters[child]) is null);
                node.Children[letters[child]] = nodes[child];
            }

            node.Payload = readPayload(reader);
        }

        return new OldDawg<TPayload>(nodes[root]);
    }

    public int GetLongestCommonPrefixLength(IEnumerable<char> word)
    {
        int length = 0;
        var node = root;
        foreach (char letter in word)
        {
            if (node.GetChild(letter) is not { } child)
            {
                break;
            }

            node = child;
            length++;
        }

        return length;
    }

    public IEnumerable<(string Word, TPayload Payload)> MatchPrefix(IEnumerable<char> prefix)
    {
        string text = prefix.AsString();
        return FindNode(text) is { } node ? new PrefixMatcher<TPayload>(new StringBuilder(text)).MatchPrefix(node) : [];
    }

    public IEnumerable<(string Word, TPayload Payload)> GetPrefixes(IEnumerable<char> key) => throw new NotSupportedException();

    public int GetNodeCount() => root.GetRecursiveChildNodeCount();

    public (string Word, TPayload Payload) GetRandomItem(Random random) => throw new NotSupportedException();

    private Node<TPayload>? FindNode(IEnumerable<char> word)
    {
        Node<TPayload>? node = root;
        foreach (char letter in word)
        {
            node = node.GetChild(letter);
            if (node is null)
            {
                return null;
            }
        }

        return node;
    }
}
