using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>
/// Returns the value of a oneof of <typeparamref name="TRecord"/>, whichever case is set. This allows using it through an interface without listing
/// the cases.
/// </summary>
/// <param name="name">The name of the oneof in the schema.</param>
public sealed class OneofValue<TRecord>(string name)
    where TRecord : class, IMessage<TRecord>, new()
{
    private readonly OneofAccessor _oneof = new TRecord().Descriptor.Oneofs.FirstOrDefault(o => o.Name == name)?.Accessor
        ?? throw new ArgumentException($"{typeof(TRecord).Name} has no one-of {name}", nameof(name));

    /// <summary>Returns the value of the current case, or null if none is set.</summary>
    public object? Get(TRecord record) => _oneof.GetCaseFieldDescriptor(record)?.Accessor.GetValue(record);

    /// <summary>Returns the value of the current case as <typeparamref name="T"/>, or null if none is set or it has another type.</summary>
    public T? Get<T>(TRecord record)
        where T : class => Get(record) as T;
}
