using System.Linq.Expressions;
using Google.Protobuf;

namespace Studio.Game;

/// <summary>
/// Reads whatever case a one-of of <typeparamref name="TRecord"/> holds as one value, so that a reader can use it through an
/// interface without naming the cases. Finding the cases takes a moment: keep one in a static field per one-of.
/// </summary>
public sealed class OneofValue<TRecord>
    where TRecord : class, IMessage<TRecord>, new()
{
    private readonly Func<TRecord, object?> _read;

    /// <param name="name">The one-of's name in the schema.</param>
    public OneofValue(string name)
    {
        var oneof = new TRecord().Descriptor.Oneofs.FirstOrDefault(o => o.Name == name)
            ?? throw new ArgumentException($"{typeof(TRecord).Name} has no one-of {name}", nameof(name));
        var record = Expression.Parameter(typeof(TRecord));
        var cases = oneof.Fields.Select(field => Expression.SwitchCase(
            Expression.Convert(Expression.Property(record, field.PropertyName), typeof(object)),
            Expression.Constant(field.FieldNumber)));
        var current = Expression.Convert(Expression.Property(record, CaseProperty(name)), typeof(int));
        _read = Expression.Lambda<Func<TRecord, object?>>(Expression.Switch(current, Expression.Constant(null), [.. cases]), record).Compile();
    }

    /// <summary>The current case's value, or null when no case is set.</summary>
    public object? Get(TRecord record) => _read(record);

    /// <summary>The current case's value as <typeparamref name="T"/>, or null when no case is set or its record is no such thing.</summary>
    public T? Get<T>(TRecord record)
        where T : class => _read(record) as T;

    private static string CaseProperty(string name) =>
        string.Concat(name.Split('_').Select(word => char.ToUpperInvariant(word[0]) + word[1..])) + "Case";
}
