using System.Collections;
using System.Text;

namespace Studio.Game;

/// <summary>A dictionary stored as a directed acyclic word graph: a trie whose equal subtrees are shared. It is immutable.</summary>
public sealed class Dawg<TPayload>(IDawg<TPayload> dawg) : IEnumerable<(string Word, TPayload Payload)>
{
    public TPayload? this[IEnumerable<char> word] => dawg[word];

    /// <summary>Reads a graph in any of the file formats and closes the stream.</summary>
    /// <exception cref="InvalidDataException">The file is damaged or has a newer format.</exception>
    /// <exception cref="EndOfStreamException">The file is truncated.</exception>
    public static Dawg<TPayload> Load(Stream stream, Func<BinaryReader, TPayload>? readPayload = null)
    {
        using (stream)
        {
            return new Dawg<TPayload>(LoadIDawg(stream, readPayload ?? BuiltinTypeIO.GetReader<TPayload>()));
        }
    }

    public int GetLongestCommonPrefixLength(IEnumerable<char> word) => dawg.GetLongestCommonPrefixLength(word);

    public IEnumerable<(string Word, TPayload Payload)> MatchPrefix(IEnumerable<char> prefix) => dawg.MatchPrefix(prefix);

    public IEnumerable<(string Word, TPayload Payload)> GetPrefixes(IEnumerable<char> word) => dawg.GetPrefixes(word);

    public int GetNodeCount() => dawg.GetNodeCount();

    public (string Word, TPayload Payload) GetRandomItem(Random random) => dawg.GetRandomItem(random);

    public IEnumerator<(string Word, TPayload Payload)> GetEnumerator() => MatchPrefix("").GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Writes the graph and leaves the stream open. Only graphs from a builder or from a file in the oldest format can be saved.</summary>
    public void SaveTo(Stream stream, Action<BinaryWriter, TPayload>? writePayload = null) => SaveAsYaleDawg(stream, writePayload);

    public void SaveAsYaleDawg(Stream stream, Action<BinaryWriter, TPayload>? writePayload = null) =>
        Save(stream, Serializer.SaveAsYaleDawg, writePayload);

    public void SaveAsMatrixDawg(Stream stream, Action<BinaryWriter, TPayload>? writePayload = null) =>
        Save(stream, Serializer.SaveAsMatrixDawg, writePayload);

    private static IDawg<TPayload> LoadIDawg(Stream stream, Func<BinaryReader, TPayload> readPayload)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        int first = reader.ReadInt32();
        if (first != Serializer.Signature)
        {
            return OldDawg<TPayload>.Load(reader, first, readPayload);
        }

        return reader.ReadInt32() switch
        {
            Serializer.MatrixVersion => new MatrixDawg<TPayload>(reader, readPayload),
            Serializer.YaleVersion => new YaleDawg<TPayload>(reader, readPayload),
            _ => throw new InvalidDataException("This file was produced by a more recent version of Lexarbor."),
        };
    }

    private void Save(Stream stream, Action<Node<TPayload>, BinaryWriter, Action<BinaryWriter, TPayload>> save, Action<BinaryWriter, TPayload>? writePayload)
    {
        var root = (dawg as OldDawg<TPayload>)?.Root ?? throw new NotSupportedException("Only a graph that was built in memory can be saved.");
        writePayload ??= BuiltinTypeIO.GetWriter<TPayload>();
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Serializer.Signature);
        save(root, writer, writePayload);
    }
}
