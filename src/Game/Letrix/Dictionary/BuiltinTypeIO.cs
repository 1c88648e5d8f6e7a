/*
 * Keeps one table of readers and one of writers, both keyed by payload type, so that generic code
 * can find the right delegate from its type argument. The Try methods look a type up and return
 * null if it is missing, and the Get methods turn that null into an exception. Dawg uses the Get
 * methods when its caller passes no delegate of its own.
 */
using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>Reads and writes payloads of simple types in word graph files.</summary>
public static class BuiltinTypeIO
{
    /// <summary>
    /// Each key is the return type of its lambda, so an entry can't be filed under the wrong type.
    /// Characters go through ReadLetter, which reports undecodable bytes as a damaged file.
    /// </summary>
    public static FrozenDictionary<Type, Delegate> Readers { get; } = new Delegate[]
    {
        (BinaryReader reader) => reader.ReadBoolean(),
        (BinaryReader reader) => reader.ReadInt32(),
        (BinaryReader reader) => reader.ReadUInt32(),
        (BinaryReader reader) => reader.ReadInt64(),
        (BinaryReader reader) => reader.ReadUInt64(),
        (BinaryReader reader) => reader.ReadByte(),
        (BinaryReader reader) => reader.ReadSByte(),
        (BinaryReader reader) => reader.ReadInt16(),
        (BinaryReader reader) => reader.ReadUInt16(),
        (BinaryReader reader) => reader.ReadString(),
        (BinaryReader reader) => reader.ReadLetter(),
        (BinaryReader reader) => reader.ReadDouble(),
        (BinaryReader reader) => reader.ReadSingle(),
        (BinaryReader reader) => reader.ReadDecimal(),
    }.ToFrozenDictionary(read => read.Method.ReturnType);

    /// <summary>
    /// The key is the type of the last parameter, the value. Each type needs the counterpart of its
    /// reader, or saved payloads can't be read back.
    /// </summary>
    public static FrozenDictionary<Type, Delegate> Writers { get; } = new Delegate[]
    {
        (BinaryWriter writer, bool value) => writer.Write(value),
        (BinaryWriter writer, int value) => writer.Write(value),
        (BinaryWriter writer, uint value) => writer.Write(value),
        (BinaryWriter writer, long value) => writer.Write(value),
        (BinaryWriter writer, ulong value) => writer.Write(value),
        (BinaryWriter writer, byte value) => writer.Write(value),
        (BinaryWriter writer, sbyte value) => writer.Write(value),
        (BinaryWriter writer, short value) => writer.Write(value),
        (BinaryWriter writer, ushort value) => writer.Write(value),
        (BinaryWriter writer, string value) => writer.Write(value),
        (BinaryWriter writer, char value) => writer.Write(value),
        (BinaryWriter writer, double value) => writer.Write(value),
        (BinaryWriter writer, float value) => writer.Write(value),
        (BinaryWriter writer, decimal value) => writer.Write(value),
    }.ToFrozenDictionary(write => write.Method.GetParameters()[^1].ParameterType);

    /// <summary>
    /// The cast works because each lambda is stored as a Func of exactly this type. Only exact
    /// types match: int is found, but int? or an enum gives null.
    /// </summary>
    public static Func<BinaryReader, T>? TryGetReader<T>() => Readers.GetValueOrDefault(typeof(T)) as Func<BinaryReader, T>;

    public static Action<BinaryWriter, T>? TryGetWriter<T>() => Writers.GetValueOrDefault(typeof(T)) as Action<BinaryWriter, T>;

    /// <summary>
    /// Throws before anything is read from the stream, so other payload types need their own
    /// reader.
    /// </summary>
    public static Func<BinaryReader, T> GetReader<T>() => TryGetReader<T>() ?? throw NoBuiltinType<T>();

    public static Action<BinaryWriter, T> GetWriter<T>() => TryGetWriter<T>() ?? throw NoBuiltinType<T>();

    private static NotSupportedException NoBuiltinType<T>() => new($"{typeof(T)} is not a built-in type.");
}
