/*
 * Turns a trie with payload lists into a MultiDawg by saving it to memory in the file format and
 * loading that again. SaveTo and LoadFrom must agree on the order: signature, version, then what
 * Serializer.SaveAsMultiDawg writes.
 */
using System.Text;

namespace Studio.Game;

/// <summary>Builds, writes and reads word graphs with a list of payloads for each word.</summary>
public sealed class MultiDawgBuilder<TPayload>(Node<IReadOnlyList<TPayload>> root) : DawgBuilder<IReadOnlyList<TPayload>>(root)
{
    /// <summary>The letters MDWG.</summary>
    public const int Signature = 'M' | ('D' << 8) | ('W' << 16) | ('G' << 24);
    /// <summary>
    /// LoadFrom rejects any other number, so raising it makes existing files unreadable.
    /// </summary>
    public const int Version = 0;

    public MultiDawgBuilder()
        : this(new Node<IReadOnlyList<TPayload>>())
    {
    }

    /// <summary>Creates a builder that continues with finished subtrees.</summary>
    public static MultiDawgBuilder<TPayload> MergeMulti(NodeChildren<IReadOnlyList<TPayload>> children) => new(new Node<IReadOnlyList<TPayload>>(children));

    /// <summary>Reads a graph and leaves the stream open.</summary>
    public static MultiDawg<TPayload> LoadFrom(Stream stream, Func<BinaryReader, TPayload>? readPayload = null)
    {
        readPayload ??= BuiltinTypeIO.TryGetReader<TPayload>() ?? throw new NotSupportedException($"No built in reader found for type {typeof(TPayload)}.");
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        if (reader.ReadInt32() != Signature)
        {
            throw new InvalidDataException("Invalid signature.");
        }

        if (reader.ReadInt32() != Version)
        {
            throw new InvalidDataException("Invalid version.");
        }

        int nodeCount = reader.ReadInt32();
        int root = reader.ReadInt32();
        reader.Check(root >= -1 && root < nodeCount);
        // Row i has the payloads at position i of the lists, indexed by node. Nodes with the lists
        // [a, b] and [c] give the rows [a, c] and [b].
        var payloads = reader.ReadArray(from => from.ReadArray(readPayload));
        // Rows are indexed by node, so none can be longer than the node count.
        reader.Check(payloads.All(row => row.Length <= nodeCount));
        char[] indexToChar = reader.ReadAlphabet();
        var (firstChildForNode, children) = YaleReader.ReadChildren(indexToChar, nodeCount, reader);
        return new MultiDawg<TPayload>(new YaleGraph(children, firstChildForNode, CharToIndexPlusOneMap.Get(indexToChar), root, indexToChar), payloads);
    }

    /// <summary>
    /// Also changes this builder's own graph, since the ends are fused in place before saving.
    /// Loading uses the built in reader, so the payload type needs one.
    /// </summary>
    public MultiDawg<TPayload> BuildMultiDawg()
    {
        FuseEnds();
        var stream = new MemoryStream();
        SaveTo(stream);
        // Writing leaves the position at the end, where LoadFrom would find nothing to read.
        stream.Position = 0;
        return LoadFrom(stream);
    }

    /// <summary>
    /// Lists are compared by their elements, so words with equal but separately created lists can
    /// share an end.
    /// </summary>
    public void FuseEnds() => MergeEnds(new SequenceEqualityComparer<TPayload>());

    /// <summary>Writes the graph and leaves the stream open.</summary>
    public void SaveTo(Stream stream)
    {
        var writePayload = BuiltinTypeIO.GetWriter<TPayload>();
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Signature);
        writer.Write(Version);
        Serializer.SaveAsMultiDawg(writer, Root, writePayload);
    }
}
