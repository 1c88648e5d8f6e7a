namespace Studio.Game;

/// <summary>The settings service of a phone's back-end platform.</summary>
public interface IRemoteSettings
{
    /// <summary>Every setting of the activated set, as text.</summary>
    IReadOnlyDictionary<string, string> All { get; }

    /// <summary>Fetches the settings, unless those at hand are younger than the given age.</summary>
    Task Fetch(TimeSpan cacheExpiration);

    /// <summary>Puts the fetched settings to use.</summary>
    Task Activate();
}
