using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>
/// Parses a damaged record as far as possible, so that invalid data from the opponent's game doesn't make the whole match disappear.
/// </summary>
internal static class RecordRescue
{
    private static readonly Google.Protobuf.JsonParser _parser = new(Google.Protobuf.JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    /// <summary>Parses a record, and skips each value that is invalid.</summary>
    public static T Read<T>(string json) where T : IMessage, new()
    {
        var record = new T();
        Fill(record, Json.ReadObject(json) ?? []);
        return record;
    }

    private static void Fill(IMessage record, Dictionary<string, object?> values)
    {
        foreach (var (name, value) in values)
        {
            if (record.Descriptor.Fields.InFieldNumberOrder().FirstOrDefault(field => field.JsonName == name) is not { } field)
            {
                continue;
            }

            if (field is { IsRepeated: true, IsMap: false, FieldType: FieldType.Message } && value is List<object?> items)
            {
                var list = (System.Collections.IList)field.Accessor.GetValue(record);
                foreach (var item in items.OfType<Dictionary<string, object?>>())
                {
                    var part = field.MessageType.Parser.ParseFrom([]);
                    Fill(part, item);
                    list.Add(part);
                }
            }
            else
            {
                TryMerge(record, name, value);
            }
        }
    }

    private static void TryMerge(IMessage record, string name, object? value)
    {
        try
        {
            record.MergeFrom(_parser.Parse(Json.Write(new Dictionary<string, object?> { [name] = value }), record.Descriptor).ToByteArray());
        }
        catch (Exception e) when (e is IOException or FormatException or OverflowException)
        {
            // The field keeps its default value.
        }
    }
}
