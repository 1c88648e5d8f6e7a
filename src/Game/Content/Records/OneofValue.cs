using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>
/// Reads whatever case a one-of of <typeparamref name="TRecord"/> holds as one value, so that a reader can use it through an
/// interface without naming the cases.
/// </summary>
/// <param name="name">The one-of's name in the schema.</param>
public sealed class OneofValue<TRecord>(string name)
    where TRecord : class, IMessage<TRecord>, new()
{
    private readonly OneofAccessor _oneof = new TRecord().Descriptor.Oneofs.FirstOrDefault(o => o.Name == name)?.Accessor
        ?? throw new ArgumentException($"{typeof(TRecord).Name} has no one-of {name}", nameof(name));

    /// <summary>The current case's value, or null when no case is set.</summary>
    public object? Get(TRecord record) => _oneof.GetCaseFieldDescriptor(record)?.Accessor.GetValue(record);

    /// <summary>The current case's value as <typeparamref name="T"/>, or null when no case is set or its record is no such thing.</summary>
    public T? Get<T>(TRecord record)
        where T : class => Get(record) as T;
}
