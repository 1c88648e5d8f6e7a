namespace Studio.Game;

/// <summary>One request to a service.</summary>
/// <typeparam name="TReply">The type of the reply.</typeparam>
public class ServiceCommand<TReply>(string actionName) where TReply : ServiceReply, new()
{
    public string ActionName => actionName;

    /// <summary>Query parameters in addition to the action.</summary>
    public Dictionary<string, string> Query { get; init; } = [];

    /// <summary>
    /// The arguments of the request, in this order, after those of the sender. An argument with the same key as one of the sender's replaces its
    /// value.
    /// </summary>
    public Dictionary<string, object?> Arguments { get; init; } = [];

    /// <summary>Reads the fields of the reply. Throws a <see cref="FormatException"/> if they are invalid.</summary>
    public Action<TReply, Dictionary<string, object?>>? Read { get; init; }
}
