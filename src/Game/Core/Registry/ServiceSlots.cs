using System.Collections.Concurrent;

namespace Studio.Game;

/// <summary>The long-lived managers of one game, by type. Thread-safe.</summary>
public sealed class ServiceSlots
{
    private readonly ConcurrentDictionary<Type, object> _services = new();
    private readonly ConcurrentDictionary<Type, object> _ofStart = new();

    public T? Get<T>() where T : class => _services.TryGetValue(typeof(T), out object? service) ? (T)service : null;

    public void Set<T>(T? service) where T : class
    {
        if (service is null)
        {
            _services.TryRemove(typeof(T), out _);
        }
        else
        {
            _services[typeof(T)] = service;
        }
    }

    /// <summary>Returns a manager that lives as long as the game. Creates it on first use.</summary>
    public T Own<T>() where T : class, new() => (T)_services.GetOrAdd(typeof(T), static _ => new T());

    /// <summary>Returns a manager that lives until the game restarts. Creates it on first use.</summary>
    public T OfStart<T>(Func<T> make) where T : class => (T)_ofStart.GetOrAdd(typeof(T), static (_, make) => make(), make);

    public void SetOfStart<T>(T service) where T : class => _ofStart[typeof(T)] = service;

    /// <summary>Removes the managers of the last start.</summary>
    public void BeginStart() => _ofStart.Clear();
}
