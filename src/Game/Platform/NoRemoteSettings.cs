using System.Collections.Immutable;

namespace Studio.Game;

/// <summary>A desktop has no back-end platform: all its settings come from the game's own services.</summary>
public sealed class NoRemoteSettings : IRemoteSettings
{
    public IReadOnlyDictionary<string, string> All => ImmutableDictionary<string, string>.Empty;

    public Task Fetch(TimeSpan cacheExpiration) => Task.CompletedTask;

    public Task Activate() => Task.CompletedTask;
}
