using System.Text.Json;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>A key that games look up in a list of the service data. An unknown key would have no effect.</summary>
internal interface IGameKey
{
    string Name { get; init; }

    static abstract bool IsKnown(string name);

    internal sealed class Converter<T> : JsonConverter<T>
        where T : struct, IGameKey
    {
        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.GetString() is { } name && T.IsKnown(name) ? new T { Name = name } : throw new JsonException($"The game doesn't use {reader.GetString()}");

        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => throw new NotSupportedException();

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
