namespace Studio.Game;

/// <summary>Watches the resources that refill by themselves and asks for what is due.</summary>
public sealed partial class RegeneratingResourceManager
{
    private const int ResumeDelayMs = 500;
    private readonly List<int> _scratchEtids = [];
    private List<EntityTemplate> _regeneratingResources = [];

    // Passes run on every frame while some resource is below its cap, and pause while all are full.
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

    /// <summary>Sends a command for the resources below their cap whose next portion is due.</summary>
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

    /// <summary>Runs on every frame.</summary>
    public void Update()
    {
        if (_isRefilling && ServiceLocator.Time.HasBeenSynchronized && GameState.LoadComplete)
        {
            ProcessRegenerateResources();
        }
    }

    /// <summary>The app is back from the background.</summary>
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

    /// <summary>-1 when the resource is full, 0 when no portion is on its way.</summary>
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

    /// <summary>The units that come at once; 0 for what is no resource.</summary>
    public int GetRegenerateAmount(int resourceId) =>
        GameState.Player.GetEntityTemplateById(resourceId)?.Components?.Resource is { } resource
            ? Math.Max(resource.RegenerateResourceAmount, 1)
            : 0;
}
