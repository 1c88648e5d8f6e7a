using System.Collections.Immutable;

namespace Studio.Game;

/// <summary>Desktops have no backend platform. All their settings come from the game's own services.</summary>
public sealed class NoRemoteSettings : IRemoteSettings
{
    public IReadOnlyDictionary<string, string> All => ImmutableDictionary<string, string>.Empty;

    public Task Fetch(TimeSpan cacheExpiration) => Task.CompletedTask;

    public Task Activate() => Task.CompletedTask;
}
