/*
 * Keeps the campaigns from the service's first reply, keyed by id, and sorts them by time on
 * request. Init fills the dictionary through LiveOpsInstance.Parse, and the list methods compare
 * each campaign with the clock at the moment of the call, so a returned list is a snapshot.
 */
namespace Studio.Game;

/// <summary>Stores the campaigns that the service returned at the start.</summary>
public sealed class LiveOpsManager
{
    private readonly Dictionary<long, LiveOpsInstance> _instances = [];

    /// <summary>True if the service has returned its campaigns, even if there are none.</summary>
    public bool Enabled { get; private set; }

    public void Init(InitSocialResult result, ITimeProvider time)
    {
        // A reply without LiveOpsInit or Catalog leaves Enabled false; a Catalog without
        // LiveOpsEvents sets it true with nothing stored.
        var catalog = result.RawResponse.SafeGetDict("LiveOpsInit")?.SafeGetDict("Catalog");
        Enabled = catalog is not null;
        foreach (var raw in (catalog?.SafeGetList("LiveOpsEvents") ?? []).OfType<Dictionary<string, object?>>())
        {
            // Parse has already logged why a campaign is unusable, so it is skipped and the rest
            // still load.
            if (LiveOpsInstance.Parse(raw, time) is { } instance)
            {
                _instances[instance.UniqueId] = instance;
            }
        }
    }

    public LiveOpsInstance? GetLiveOpsInstanceById(long id) => _instances.GetValueOrDefault(id);

    public List<LiveOpsInstance> GetCurrentActiveEvents() => [.. _instances.Values.Where(instance => instance is { HasStarted: true, HasEnded: false })];

    public List<LiveOpsInstance> GetEndedEvents() => [.. _instances.Values.Where(instance => instance.HasEnded)];

    public List<LiveOpsInstance> GetUpcomingEvents() => [.. _instances.Values.Where(instance => !instance.HasStarted)];
}
