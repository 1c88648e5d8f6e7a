/*
 * Indexes the fields of the messages in EntityTemplate's schema file by message and name, so a
 * lookup needs the exact schema spelling and gives null for unknown names.
 */
using System.Collections.Frozen;
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>Looks up the fields of all content records. This is faster than using their descriptors.</summary>
internal static class SchemaFields
{
    private static readonly FrozenDictionary<(MessageDescriptor Type, string Name), FieldDescriptor> _byName =
        FindIn(EntityTemplate.Descriptor.File.MessageTypes).ToFrozenDictionary(field => (field.ContainingType, field.Name));

    public static IEnumerable<FieldDescriptor> All => _byName.Values;

    public static FieldDescriptor? Find(MessageDescriptor type, string name) => _byName.GetValueOrDefault((type, name));

    /// <summary>
    /// Calls itself for nested types, whose fields would otherwise be missing.
    /// </summary>
    private static IEnumerable<FieldDescriptor> FindIn(IEnumerable<MessageDescriptor> types) =>
        types.SelectMany(type => type.Fields.InDeclarationOrder().Concat(FindIn(type.NestedTypes)));
}
