/*
 * Turns the raw dictionaries of a template into typed records by walking them alongside the
 * protobuf schema. FindAll starts with the root and lets each record append its children through
 * AddChildren, which uses FindField to map a key to its schema field. Records link to their
 * parent, and Path is assembled from these links on demand.
 */
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>An object inside an authored template, with its schema type and its path.</summary>
public sealed class AuthoredObject
{
    private readonly AuthoredObject? _parent;
    /// <summary>
    /// The keys and indexes that lead here from the parent: none for the root, one for a plain
    /// field, two for a list item or map entry.
    /// </summary>
    private readonly object[] _steps;

    private AuthoredObject(MessageDescriptor type, Dictionary<string, object?> data, AuthoredObject? parent, params object[] steps)
    {
        (Type, Data, _parent, _steps) = (type, data, parent, steps);
    }

    public MessageDescriptor Type { get; }

    public Dictionary<string, object?> Data { get; }

    public IEnumerable<object> Path => (_parent?.Path ?? []).Concat(_steps);

    /// <summary>Returns a template's root object and all nested records, with outer ones first. Skips values that don't match the schema.</summary>
    public static List<AuthoredObject> FindAll(Dictionary<string, object?> template)
    {
        var found = new List<AuthoredObject> { new(EntityTemplate.Descriptor, template, null) };
        // The list grows while it is walked, so this needs an index: foreach would throw. Children
        // go to the end, hence a root with A and B, where A contains C, gives root, A, B, C.
        for (int i = 0; i < found.Count; i++)
        {
            found[i].AddChildren(found);
        }

        return found;
    }

    /// <summary>Returns the field for a key, which must be spelled as in the schema.</summary>
    public FieldDescriptor? FindField(string key) =>
        key == ContentSet.EntityTemplateIdKey && _parent == null ? Type.FindFieldByNumber(EntityTemplate.EntityTemplateIdFieldNumber)
        : SchemaFields.Find(Type, key);

    private void AddChildren(List<AuthoredObject> found)
    {
        foreach (var (key, value) in Data)
        {
            if (value is not (Dictionary<string, object?> or List<object?>) || FindField(key) is not { FieldType: FieldType.Message } field)
            {
                continue;
            }

            if (field.IsMap)
            {
                foreach (var (entry, item) in value as Dictionary<string, object?> ?? [])
                {
                    // In the entry type of a protobuf map, field 2 is the value.
                    Add(field.MessageType.Fields[2], item, key, entry);
                }
            }
            else if (field.IsRepeated)
            {
                for (int i = 0; value is List<object?> list && i < list.Count; i++)
                {
                    Add(field, list[i], key, i);
                }
            }
            else
            {
                Add(field, value, key);
            }
        }

        void Add(FieldDescriptor field, object? value, params object[] steps)
        {
            // Map fields count as messages even if their values are scalars, so the type is tested
            // again here.
            if (field.FieldType == FieldType.Message && value is Dictionary<string, object?> data)
            {
                found.Add(new AuthoredObject(field.MessageType, data, this, steps));
            }
        }
    }
}
