namespace Studio.Game;

/// <summary>One game's long-lived managers, each under the type of its slot.</summary>
public sealed class ServiceSlots
{
    private readonly Dictionary<Type, object> _services = [];

    public T? Get<T>() where T : class => _services.TryGetValue(typeof(T), out object? service) ? (T)service : null;

    public void Set<T>(T? service) where T : class
    {
        if (service is null)
        {
            _services.Remove(typeof(T));
        }
        else
        {
            _services[typeof(T)] = service;
        }
    }

    /// <summary>Gives a manager that exists as long as the game, made at its first use.</summary>
    public T Own<T>() where T : class, new()
    {
        if (Get<T>() is { } service)
        {
            return service;
        }

        var made = new T();
        Set(made);
        return made;
    }
}
