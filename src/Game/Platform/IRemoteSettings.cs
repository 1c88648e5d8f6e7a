namespace Studio.Game;

/// <summary>The remote configuration of a phone's backend platform.</summary>
public interface IRemoteSettings
{
    /// <summary>All active settings, as text.</summary>
    IReadOnlyDictionary<string, string> All { get; }

    /// <summary>Fetches the settings, unless the cached ones are younger than the given age.</summary>
    Task Fetch(TimeSpan cacheExpiration);

    /// <summary>Activates the fetched settings.</summary>
    Task Activate();
}
