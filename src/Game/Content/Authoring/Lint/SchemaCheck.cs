/*
 * Compares the raw authored values with the protobuf descriptors, in parallel but with the
 * problems in content order. For each key it asks in turn whether the field exists, whether the
 * value has the right shape, and whether another key of the same oneof is in use, and it reports
 * only the first failure. The shape is tested from the outside in: map, list, then single value.
 * Objects within a value are only recognized as objects, without a look at their keys.
 */
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>Finds values that don't match the schema: unknown keys, wrong types and unknown enum values.</summary>
internal static class SchemaCheck
{
    private const string Rule = "Schema";

    public static IEnumerable<ContentProblem> Run(AuthoredContent content) =>
        from item in content.Objects.AsParallel().AsOrdered()
        from record in item.Objects
        from mistake in CheckObject(record)
        select content.Problem(item.Template.EntityTemplateId, Rule, mistake.Text, record.Path.Append(mistake.Key));

    private static IEnumerable<(string Key, string Text)> CheckObject(AuthoredObject record)
    {
        // Remembers the first key used from each oneof, so that a second one can be reported
        // together with it.
        Dictionary<OneofDescriptor, string>? cases = null;
        foreach (var (key, value) in record.Data)
        {
            if (record.FindField(key) is not { } field)
            {
                // The parser accepts the other spelling, but an inherited value under the schema's spelling would then be lost.
                var other = record.Type.Fields.InDeclarationOrder().FirstOrDefault(f => f.JsonName == key);
                yield return (key, other == null ? $"{record.Type.Name} has no field {key}" : $"{key} must be spelled {other.Name}");
            }
            else if (Expect(field, value) is { } expected)
            {
                yield return (key, $"{key} must be {expected}");
            }
            else if (field.RealContainingOneof is { } oneof && !(cases ??= []).TryAdd(oneof, key))
            {
                yield return (key, $"{key} and {cases[oneof]} can't be used together");
            }
        }
    }

    /// <summary>Returns a description of the expected value, or null if the value is valid.</summary>
    private static string? Expect(FieldDescriptor field, object? value)
    {
        // Null is accepted only for a whole field. As an item of a list or map it goes to
        // ExpectSingle, which rejects it except for messages of the protobuf runtime.
        if (value == null)
        {
            return null;
        }

        // Maps must be tested before lists, because protobuf counts them as repeated too. Field
        // number 2 of a map entry is its value.
        if (field.IsMap)
        {
            return value is Dictionary<string, object?> map ? ExpectAll(field.MessageType.Fields[2], map.Values) : "an object";
        }

        if (field.IsRepeated)
        {
            return value is List<object?> list ? ExpectAll(field, list) : "a list";
        }

        return ExpectSingle(field, value);
    }

    /// <summary>
    /// Describes only the first bad item: [1, true] in a repeated float field gives "a list in
    /// which each item is a number".
    /// </summary>
    private static string? ExpectAll(FieldDescriptor field, IEnumerable<object?> values) =>
        values.Select(value => ExpectSingle(field, value)).FirstOrDefault(expected => expected != null) is { } item ? $"a list in which each item is {item}" : null;

    /// <summary>
    /// A long is also valid for float fields, but a double such as 2.5 is rejected for whole
    /// numbers. Enum values must be written by name.
    /// </summary>
    private static string? ExpectSingle(FieldDescriptor field, object? value) => field.FieldType switch
    {
        // Messages of the protobuf runtime, such as timestamps, are written as strings.
        FieldType.Message => value is Dictionary<string, object?> || field.MessageType.File.Package != EntityTemplate.Descriptor.File.Package ? null : "an object",
        FieldType.Enum => value is string name && field.EnumType.FindValueByName(name) != null ? null
            : $"one of {string.Join(", ", field.EnumType.Values.Select(v => v.Name))}",
        FieldType.Bool => value is bool ? null : "true or false",
        FieldType.String => value is string ? null : "a string, not a template's name",
        FieldType.Float or FieldType.Double => value is long or double ? null : "a number",
        _ => value is long ? null : "a whole number or a template's name",
    };
}
