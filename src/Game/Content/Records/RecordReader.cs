using Google.Protobuf;

namespace Studio.Game;

/// <summary>Parses records from external sources. Limits the nesting depth, and treats records that exceed it as invalid.</summary>
public static class RecordReader
{
    private const int MaxDepth = 64;
    private static readonly Google.Protobuf.JsonParser _json = new(new Google.Protobuf.JsonParser.Settings(MaxDepth));

    public static T Read<T>(ReadOnlySpan<byte> bytes) where T : IMessage<T>, new()
    {
        // The protobuf runtime only accepts a depth limit for streams, and only detects trailing bytes there if the record has a length prefix.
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
