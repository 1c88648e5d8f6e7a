namespace Studio.Game;

/// <summary>
/// Writes word graphs. The first numbers of a file, signature and version, identify its format. Edges refer to letters by their index in the
/// alphabet.
/// </summary>
public static class Serializer
{
    public const int Signature = 0;
    public const int MatrixVersion = 1;
    public const int YaleVersion = 2;

    /// <summary>Writes the compact format: nodes with a payload come first.</summary>
    public static void SaveAsYaleDawg<TPayload>(Node<TPayload> root, BinaryWriter writer, Action<BinaryWriter, TPayload> writePayload)
    {
        writer.Write(YaleVersion);
        Node<TPayload>[] nodes = [.. root.GetAllDistinctNodes().OrderBy(node => !node.HasPayload)];
        var nodeIndex = WriteHeader(writer, root, nodes);
        writer.WriteArray([.. nodes.TakeWhile(node => node.HasPayload)], (to, node) => writePayload(to, node.Payload!));
        WriteCharsAndChildren(writer, nodes, nodeIndex);
    }

    /// <summary>Writes the matrix format. Nodes with a payload come first and, within both groups, nodes with edges.</summary>
    public static void SaveAsMatrixDawg<TPayload>(Node<TPayload> root, BinaryWriter writer, Action<BinaryWriter, TPayload> writePayload)
    {
        writer.Write(MatrixVersion);
        Node<TPayload>[] nodes = [.. root.GetAllDistinctNodes().OrderBy(node => !node.HasPayload).ThenBy(node => !node.HasChildren)];
        var nodeIndex = WriteHeader(writer, root, nodes);
        writer.WriteArray([.. nodes.TakeWhile(node => node.HasPayload)], (to, node) => writePayload(to, node.Payload!));
        char[] allChars = GetAllChars(nodes);
        writer.WriteArray(allChars);
        foreach (bool hasPayload in (ReadOnlySpan<bool>)[true, false])
        {
            writer.WriteArray([.. nodes.Where(node => node.HasPayload == hasPayload && node.HasChildren)], (to, node) => WriteChildren(to, node, nodeIndex, allChars));
        }
    }

    /// <summary>
    /// Writes the format with several payloads per word: nodes with the longest lists come first, and the payloads are grouped by their position in
    /// the lists.
    /// </summary>
    public static void SaveAsMultiDawg<TPayload>(BinaryWriter writer, Node<IReadOnlyList<TPayload>> root, Action<BinaryWriter, TPayload> writePayload)
    {
        Node<IReadOnlyList<TPayload>>[] nodes = [.. root.GetAllDistinctNodes().OrderByDescending(node => node.Payload?.Count ?? 0)];
        var nodeIndex = WriteHeader(writer, root, nodes);
        int longest = nodes[0].Payload?.Count ?? 0;
        writer.Write(longest);
        for (int i = 0; i < longest; i++)
        {
            writer.WriteArray([.. nodes.TakeWhile(node => node.Payload?.Count > i)], (to, node) => writePayload(to, node.Payload![i]));
        }

        WriteCharsAndChildren(writer, nodes, nodeIndex);
    }

    /// <summary>Writes a number in one byte if it has at most 256 possible values.</summary>
    public static void WriteInt(BinaryWriter writer, int value, int numPossibleValues)
    {
        if (numPossibleValues <= 256)
        {
            writer.Write((byte)value);
        }
        else
        {
            writer.Write((ushort)value);
        }
    }

    private static Dictionary<Node<TPayload>, int> WriteHeader<TPayload>(BinaryWriter writer, Node<TPayload> root, Node<TPayload>[] nodes)
    {
        var nodeIndex = new Dictionary<Node<TPayload>, int>(nodes.Length);
        foreach (var node in nodes)
        {
            nodeIndex.Add(node, nodeIndex.Count);
        }

        writer.Write(nodes.Length);
        writer.Write(nodeIndex[root]);
        return nodeIndex;
    }

    private static void WriteCharsAndChildren<TPayload>(BinaryWriter writer, Node<TPayload>[] nodes, Dictionary<Node<TPayload>, int> nodeIndex)
    {
        char[] allChars = GetAllChars(nodes);
        writer.WriteArray(allChars);
        writer.Write(nodes.Sum(node => node.Children.Count));
        foreach (var node in nodes)
        {
            WriteChildren(writer, node, nodeIndex, allChars);
        }
    }

    private static void WriteChildren<TPayload>(BinaryWriter writer, Node<TPayload> node, Dictionary<Node<TPayload>, int> nodeIndex, char[] allChars)
    {
        WriteInt(writer, node.Children.Count, allChars.Length + 1);
        foreach (var (letter, child) in node.SortedChildren)
        {
            WriteInt(writer, Array.BinarySearch(allChars, letter), allChars.Length);
            writer.Write(nodeIndex[child]);
        }
    }

    private static char[] GetAllChars<TPayload>(Node<TPayload>[] nodes) =>
        [.. nodes.SelectMany(node => node.Children).Select(child => child.Letter).Distinct().Order()];
}
