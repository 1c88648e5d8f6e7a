namespace Studio.Game;

/// <summary>Monitors regenerating resources, and enqueues commands for the amounts that are due.</summary>
public sealed partial class RegeneratingResourceManager
{
    private const int ResumeDelayMs = 500;
    private readonly List<int> _scratchEtids = [];
    private List<EntityTemplate> _regeneratingResources = [];

    // While a resource is below its maximum, resources are checked in every frame. The checks pause while all are full.
    private bool _isRefilling;

    public void Init()
    {
        _regeneratingResources = GameState.Player.GetEntityTemplatesByTag(EntityTag.RegeneratingResource, includeAbstract: false);
        ProcessRegenerateResources();
        Subscribe();
    }

    public void Subscribe()
    {
        Unsubscribe();
        ResourceChangedModelEvent.Subscribe(GameState.Player, OnResourceChanged);
        ServiceLocator.ViewEvents.Subscribe(ViewEvent.ViewEventTypeOneofCase.TimeOffset, OnTimeOffset);
    }

    public void Unsubscribe()
    {
        ResourceChangedModelEvent.Unsubscribe(GameState.Player, OnResourceChanged);
        ServiceLocator.ViewEvents.Unsubscribe(ViewEvent.ViewEventTypeOneofCase.TimeOffset, OnTimeOffset);
    }

    /// <summary>Enqueues a command for all resources that are below their maximum and have an amount due.</summary>
    public void ProcessRegenerateResources()
    {
        var player = GameState.Player;
        var now = GameTime.Now;
        _scratchEtids.Clear();
        _isRefilling = false;
        foreach (var et in _regeneratingResources)
        {
            if (et.Components?.Resource is not { RegenerateResourceSeconds: >= 1 }
                || player.HasRegenerated(et, now))
            {
                continue;
            }

            _isRefilling = true;
            if (!player.RegeneratingResourceState.TryGetValue(et.EntityTemplateId, out var next) || next.ToDateTime() <= now)
            {
                _scratchEtids.Add(et.EntityTemplateId);
            }
        }

        if (_scratchEtids.Count > 0)
        {
            RegenerateResourcesCommand.Create(_scratchEtids).Enqueue().WrapErrors();
        }
    }

    /// <summary>Called in every frame.</summary>
    public void Update()
    {
        if (_isRefilling && ServiceLocator.Time.HasBeenSynchronized && GameState.LoadComplete)
        {
            ProcessRegenerateResources();
        }
    }

    /// <summary>Called when the app returns from the background.</summary>
    public void OnResume()
    {
        if (GameState.LoadComplete)
        {
            ProcessRegenerateResources();
        }
    }

    public void OnResourceChanged(ModelEvent evt)
    {
        if (_regeneratingResources.Exists(et => et.EntityTemplateId.ToString() == evt.ResourceChanged.ResourceChanged))
        {
            DelayResume(ResumeDelayMs).WrapErrors();
        }
    }

    public void OnTimeOffset(ViewEvent evt) => ProcessRegenerateResources();

    public async Task DelayResume(int delayMs)
    {
        await GameApp.Current.Waits.Milliseconds(delayMs);
        ProcessRegenerateResources();
    }

    /// <summary>Returns -1 if the resource is full, or 0 if no amount is pending.</summary>
    public int GetSecondsUntilNextResource(int resourceId)
    {
        var player = GameState.Player;
        var now = GameTime.Now;
        if (player.HasRegenerated(player.GetEntityTemplateById(resourceId), now))
        {
            return -1;
        }

        return player.RegeneratingResourceState.TryGetValue(resourceId, out var next) ? (int)(next.ToDateTime() - now).TotalSeconds : 0;
    }

    /// <summary>Returns how many units are added at a time, or 0 if the template isn't a resource.</summary>
    public int GetRegenerateAmount(int resourceId) =>
        GameState.Player.GetEntityTemplateById(resourceId)?.Components?.Resource is { } resource
            ? Math.Max(resource.RegenerateResourceAmount, 1)
            : 0;
}
