/*
 * Builds protobuf messages by reflection on their descriptors, so that new schema fields are
 * filled without a change here. The public Create starts the recursion, the private one walks the
 * fields of a message, and Value draws one value or goes back to Create for a nested message. The
 * draws come from one seeded generator, so equal records need the same seed and the same order of
 * calls.
 */
using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

/// <summary>Sets every field of a record to a value other than its default, down to a few levels of nesting.</summary>
internal sealed class RecordFiller(int seed)
{
    /// <summary>
    /// The root is filled at depth 2, its children at 1 and theirs at 0, where fields that hold
    /// messages stay unset. This also ends the recursion for types that contain themselves.
    /// </summary>
    private const int Depth = 2;
    private readonly System.Random _random = new(seed);

    /// <summary>Returns a filled record; <paramref name="variant"/> selects the case of its oneofs.</summary>
    public IMessage Create(MessageDescriptor type, int variant = 0) => Create(type, variant, Depth);

    private IMessage Create(MessageDescriptor type, int variant, int depth)
    {
        // Filled like other messages, a timestamp would get seconds and nanos outside its valid
        // range. Nanos are whole milliseconds here, at most 999,000,000.
        if (type.FullName == Timestamp.Descriptor.FullName)
        {
            return new Timestamp { Seconds = _random.NextInt64(1, 4_000_000_000), Nanos = _random.Next(1_000) * 1_000_000 };
        }

        var record = type.Parser.ParseFrom(ByteString.Empty);
        foreach (var field in type.Fields.InDeclarationOrder())
        {
            // Variant 4 selects index 1 of a oneof with three cases. Proto3 optional fields have
            // no real oneof, so they are filled for any variant.
            bool otherCase = field.RealContainingOneof is { } oneof && oneof.Fields[variant % oneof.Fields.Count] != field;
            if (otherCase || (depth == 0 && HoldsRecords(field)))
            {
                continue;
            }

            if (field.IsMap)
            {
                var map = (IDictionary)field.Accessor.GetValue(record);
                var entry = field.MessageType.Fields;
                for (int i = 0; i < 3; i++)
                {
                    // The indexer overwrites equal keys, where Add would throw: a map with bool
                    // keys ends up with one entry, not three.
                    map[Value(entry[1], variant, depth)] = Value(entry[2], variant, depth);
                }
            }
            else if (field.IsRepeated)
            {
                var list = (IList)field.Accessor.GetValue(record);
                for (int i = 0; i < 2; i++)
                {
                    list.Add(Value(field, variant, depth));
                }
            }
            else
            {
                field.Accessor.SetValue(record, Value(field, variant, depth));
            }
        }

        return record;
    }

    /// <summary>
    /// A map field is itself of type Message, because its entries are messages, so the type of the
    /// entry's value decides.
    /// </summary>
    private static bool HoldsRecords(FieldDescriptor field) =>
        (field.IsMap ? field.MessageType.Fields[2] : field).FieldType == FieldType.Message;

    private object Value(FieldDescriptor field, int variant, int depth) => field.FieldType switch
    {
        FieldType.Int32 => _random.Next(int.MinValue, int.MaxValue) | 1,
        FieldType.Int64 => _random.NextInt64(long.MinValue, long.MaxValue) | 1,
        FieldType.UInt32 => (uint)_random.NextInt64(1, uint.MaxValue),
        FieldType.UInt64 => (ulong)_random.NextInt64(1, long.MaxValue) << 1,
        FieldType.Bool => true,
        FieldType.Float => _random.Next(8) == 0 ? float.NaN : _random.NextSingle() + 0.001f,
        FieldType.Double => _random.NextDouble() + 0.001,
        FieldType.String => $"ä\"{_random.Next()}\n=",
        FieldType.Bytes => ByteString.CopyFrom(1, 0, 255),
        FieldType.Enum => System.Enum.ToObject(field.EnumType.ClrType, _random.Next(1, 7)),
        FieldType.Message => Create(field.MessageType, variant, depth - 1),
        _ => throw new NotSupportedException($"{field.FullName} is of a kind that the schema has not used so far: {field.FieldType}"),
    };
}
