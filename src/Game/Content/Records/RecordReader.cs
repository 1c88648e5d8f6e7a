using Google.Protobuf;

namespace Studio.Game;

/// <summary>Reads records that come from outside. One that nests deeper than any real record fails like other bad input.</summary>
public static class RecordReader
{
    private const int MaxDepth = 64;
    private static readonly Google.Protobuf.JsonParser _json = new(new Google.Protobuf.JsonParser.Settings(MaxDepth));

    public static T Read<T>(ReadOnlySpan<byte> bytes) where T : IMessage<T>, new()
    {
        // The runtime takes a limit only with a stream, and there finds bytes left over only behind a record with a length.
        using var framed = new MemoryStream(bytes.Length + sizeof(ulong));
        using (var output = new CodedOutputStream(framed, leaveOpen: true))
        {
            output.WriteLength(bytes.Length);
        }

        framed.Write(bytes);
        framed.Position = 0;
        using var input = CodedInputStream.CreateWithLimits(framed, int.MaxValue, MaxDepth + 1);
        var record = new T();
        input.ReadMessage(record);
        return record;
    }

    public static T ReadJson<T>(string json) where T : IMessage<T>, new() => _json.Parse<T>(json);
}
