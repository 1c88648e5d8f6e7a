/*
 * Runs the same checks on generated records of every type in the schemas: encoding, cloning,
 * merging, unknown fields and map order. ForEachRecord walks through Types and has RecordFiller
 * create the records, so a new type in a listed schema is covered without a new test. Clone, Merge
 * and Scramble work on any record through reflection and descriptors. The last two tests use Grant
 * alone to check that bad input is refused.
 */
using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Studio.Game.Tests;

/// <summary>Checks everything that saves, messages and content rely on, for every record type of every schema, with generated values.</summary>
public class RecordContractTest
{
    /// <summary>
    /// A schema that isn't listed here isn't checked by the tests that use Types.
    /// </summary>
    private static readonly FileDescriptor[] Schemas =
    [
        CombinedReflection.Descriptor,
        Studio.Services.Manifest.AssetManifestReflection.Descriptor,
        Studio.Services.Login.LoginAccountReflection.Descriptor,
        Studio.Services.CloudSave.SaveStateReflection.Descriptor,
        Studio.Services.Discovery.ServiceDiscoveryReflection.Descriptor,
    ];

    private static IEnumerable<MessageDescriptor> Types => Schemas.SelectMany(s => s.MessageTypes).SelectMany(WithNested);

    [Fact]
    public void Records_survive_a_round_trip_through_binary_and_JSON() => ForEachRecord(record =>
    {
        byte[] bytes = record.ToByteArray();
        Assert.Equal(record.CalculateSize(), bytes.Length);
        var decoded = record.Descriptor.Parser.ParseFrom(bytes);
        Assert.Equal(record, decoded);
        Assert.Equal(record.GetHashCode(), decoded.GetHashCode());
        // Equal records could still be encoded differently, so the bytes are compared as well,
        // here and after the detour through JSON.
        Assert.Equal(bytes, decoded.ToByteArray());
        Assert.Equal(bytes, record.Descriptor.Parser.ParseJson(record.ToString()).ToByteArray());
    });

    [Fact]
    public void An_empty_record_is_encoded_as_zero_bytes() => Assert.All(Types, type =>
    {
        var empty = type.Parser.ParseFrom(ByteString.Empty);
        Assert.Equal(0, empty.CalculateSize());
        Assert.Equal("{ }", empty.ToString());
        Assert.Equal(type.Parser.ParseJson("{}"), empty);
    });

    [Fact]
    public void Changing_a_clone_does_not_change_the_original_record() => ForEachRecord(record =>
    {
        byte[] before = record.ToByteArray();
        var clone = Clone(record);
        Assert.Equal(record, clone);
        Assert.Equal(before, clone.ToByteArray());
        // Changes the clone at every depth, so a nested record, list or map that it shares with
        // the original would change the original's bytes.
        Scramble(clone);
        Assert.Equal(before, record.ToByteArray());
        // A record without contents has nothing to clear, so its clone stays equal.
        Assert.True(before.Length == 0 || !record.Equals(clone));
    });

    [Fact]
    public void Merging_two_records_equals_parsing_their_concatenated_encodings() => ForEachRecord((record, variant) =>
    {
        var filler = new RecordFiller(2);
        // The second record has the next variant, so that a oneof can also meet a different case,
        // which replaces the old one, and not just the same case, which is merged.
        foreach (var other in new[] { filler.Create(record.Descriptor, variant), filler.Create(record.Descriptor, variant + 1) })
        {
            // The protobuf format defines parsing joined encodings as a merge, so the parser
            // provides the expected result for MergeFrom.
            var read = record.Descriptor.Parser.ParseFrom([.. record.ToByteArray(), .. other.ToByteArray()]);
            var merged = Clone(record);
            Merge(merged, other);
            Assert.Equal(read.ToByteArray(), merged.ToByteArray());
            // Merging an empty record must change nothing.
            Merge(merged, record.Descriptor.Parser.ParseFrom(ByteString.Empty));
            Assert.Equal(read, merged);
        }
    });

    [Fact]
    public void Fields_from_a_newer_schema_are_preserved_after_the_known_fields() => ForEachRecord(record =>
    {
        // Field 20000 with the number 5.
        byte[] bytes = [0x80, 0xe2, 0x09, 5, .. record.ToByteArray()];
        var read = record.Descriptor.Parser.ParseFrom(bytes);
        Assert.NotEqual(record, read);
        // The first three bytes are the varint 160000, which is field 20000 times 8 plus wire type
        // 0, and the fourth is the value. The unknown field was read first but is written after
        // the known ones, so the four bytes move to the end.
        Assert.Equal([.. bytes[4..], .. bytes[..4]], read.ToByteArray());
        Assert.Equal(read, Clone(read));
    });

    [Fact]
    public void Maps_preserve_the_insertion_order_of_their_keys() => ForEachRecord(record =>
    {
        foreach (var field in record.Descriptor.Fields.InDeclarationOrder().Where(f => f.IsMap))
        {
            var map = (IDictionary)field.Accessor.GetValue(record);
            object[] keys = [.. map.Keys];
            // The steps below need three keys. A map with bool keys, for example, can't have more
            // than two.
            if (keys.Length < 3)
            {
                continue;
            }

            // With the keys a, b and c, removing a leaves b and c, assigning to b keeps its place,
            // and adding a again puts it last. The expected order is b, c, a, also after cloning
            // and parsing.
            object first = map[keys[0]]!;
            map.Remove(keys[0]);
            map[keys[1]] = first;
            map[keys[0]] = first;
            object[] expected = [keys[1], keys[2], keys[0]];
            Assert.Equal(expected, Keys(field, record));
            Assert.Equal(expected, Keys(field, Clone(record)));
            Assert.Equal(expected, Keys(field, record.Descriptor.Parser.ParseFrom(record.ToByteArray())));
        }
    });

    [Fact]
    public void Truncated_records_and_unknown_JSON_names_are_rejected()
    {
        // The encoding announces 7 characters for "counter", but only 6 follow once the last byte
        // is cut off.
        Assert.Throws<InvalidProtocolBufferException>(() => Grant.Parser.ParseFrom(new Grant { GrantSubject = "counter" }.ToByteArray()[..^1]));
        Assert.Throws<InvalidProtocolBufferException>(() => Grant.Parser.ParseJson("""{"amount": 5}"""));
        Assert.ThrowsAny<Exception>(() => Grant.Parser.ParseJson("""{"grantType": "NoSuchGrant"}"""));
    }

    [Fact]
    public void External_records_are_rejected_if_they_are_malformed_or_nested_too_deeply()
    {
        // The loop puts 64 records around this one, which is the deepest nesting that both readers
        // accept. One more, added below, must be refused in binary and in JSON.
        var deep = new Grant { GrantAmount = 5 };
        for (int i = 0; i < 64; i++)
        {
            deep = new Grant { NestedGrants = { deep } };
        }

        Assert.Equal(deep, RecordReader.Read<Grant>(deep.ToByteArray()));
        Assert.Equal(deep, RecordReader.ReadJson<Grant>(deep.ToString()));

        deep = new Grant { NestedGrants = { deep } };
        Assert.Throws<InvalidProtocolBufferException>(() => RecordReader.Read<Grant>(deep.ToByteArray()));
        Assert.Throws<InvalidProtocolBufferException>(() => RecordReader.ReadJson<Grant>(deep.ToString()));

        // The end of a group that was never started, as damaged data may contain it.
        Assert.Throws<InvalidProtocolBufferException>(() => RecordReader.Read<Grant>([0x0c, .. deep.ToByteArray()]));
    }

    private static void ForEachRecord(Action<IMessage> check) => ForEachRecord((record, _) => check(record));

    /// <summary>Checks a record of each type, and one for each case of its oneofs.</summary>
    private static void ForEachRecord(Action<IMessage, int> check) => Assert.All(Types, type =>
    {
        // The largest oneof sets the number of variants, so a type with oneofs of 2 and 5 cases
        // gets 5 records. A type without oneofs gets one.
        int variants = type.Oneofs.Select(o => o.Fields.Count).DefaultIfEmpty(1).Max();
        for (int variant = 0; variant < variants; variant++)
        {
            check(new RecordFiller(1).Create(type, variant), variant);
        }
    });

    /// <summary>
    /// Map entries appear as nested types too, but have no class of their own, so their ClrType is
    /// null and they are skipped.
    /// </summary>
    private static IEnumerable<MessageDescriptor> WithNested(MessageDescriptor type) =>
        type.NestedTypes.Where(n => n.ClrType != null).SelectMany(WithNested).Prepend(type);

    private static IEnumerable<object> Keys(FieldDescriptor field, IMessage record) =>
        ((IDictionary)field.Accessor.GetValue(record)).Keys.Cast<object>();

    private static IMessage Clone(IMessage record) => (IMessage)record.GetType().GetMethod("Clone")!.Invoke(record, null)!;

    /// <summary>
    /// MergeFrom has several overloads, so the parameter type selects the one that takes a record
    /// of the same type.
    /// </summary>
    private static void Merge(IMessage record, IMessage other) =>
        record.GetType().GetMethod("MergeFrom", [record.GetType()])!.Invoke(record, [other]);

    /// <summary>Clears a record and all records inside it in place.</summary>
    private static void Scramble(IMessage record)
    {
        // Nested records are scrambled before their field is cleared, because clearing only drops
        // the reference and would hide that a clone shares them.
        foreach (var field in record.Descriptor.Fields.InDeclarationOrder())
        {
            object? value = field.Accessor.GetValue(record);
            // Maps contribute their values, lists their items, and other fields their single
            // value. OfType then drops nulls and plain values such as numbers.
            IEnumerable<object?> inside = value switch
            {
                IDictionary map => map.Values.Cast<object?>(),
                IList list => list.Cast<object?>(),
                _ => [value],
            };
            foreach (var nested in inside.OfType<IMessage>().ToList())
            {
                Scramble(nested);
            }

            field.Accessor.Clear(record);
        }
    }
}
