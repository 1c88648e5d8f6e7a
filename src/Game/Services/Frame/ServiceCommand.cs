namespace Studio.Game;

/// <summary>One request to a service.</summary>
/// <typeparam name="TReply">What the answer tells.</typeparam>
public class ServiceCommand<TReply>(string actionName) where TReply : ServiceReply, new()
{
    public string ActionName => actionName;

    /// <summary>What the address says beside the action.</summary>
    public Dictionary<string, string> Query { get; init; } = [];

    /// <summary>What the request says beside who asks, in this order. A key that the sender has too keeps its place there.</summary>
    public Dictionary<string, object?> Arguments { get; init; } = [];

    /// <summary>Reads the answer's own fields. A <see cref="FormatException"/> tells that it can't be read.</summary>
    public Action<TReply, Dictionary<string, object?>>? Read { get; init; }
}
