namespace Studio.Game;

/// <summary>Starts and ends the offers that last a while only, and may come back.</summary>
public sealed partial class LTOManager : IUpdateable
{
    private static readonly Logger _log = Logger.For<LTOManager>();

    private List<EntityTemplate> _allLtoEts = [];
    private ILookup<string, EntityTemplate> _groupLtos = Array.Empty<EntityTemplate>().ToLookup(et => "");
    private bool _isUpdatingLtos;

    /// <summary>The feature was unlocked when this was last tested; it then stays so for the rest of the run.</summary>
    public bool IsEnabled { get; private set; }

    public float UpdateFrequencySeconds => 0.5f;

    public void Init()
    {
        _allLtoEts = [.. GameState.Player.GetEntityTemplatesByTag(EntityTag.Lto, includeAbstract: false)
            .Where(et => et.Components?.Lto is not null)
            .OrderBy(et => et.Components.Lto.DisplayPriority)];
        _groupLtos = _allLtoEts.Where(et => et.Components.Lto.GroupId != "").ToLookup(et => et.Components.Lto.GroupId);
        UpdateManager.Instance.Register(this);
    }

    public void Update() => StartWhatIsDue().WrapErrors();

    /// <summary>Starts and ends offers whose time has come.</summary>
    public Task StartWhatIsDue()
    {
        IsEnabled = IsEnabled
            || (GameState.Player?.Experiments?.RemoteConfigLoaded == true && Feature.IsUnlocked(KnownETs.FeatureLTO));
        return IsEnabled && !_isUpdatingLtos ? UpdateLTOs() : Task.CompletedTask;
    }

    /// <summary>The offers that run now.</summary>
    public List<EntityTemplate> GetActiveLtos(bool sorted) => [.. _allLtoEts.Where(IsLtoActive)];

    public static bool IsActive(LTOState state) => !state.MarkedFinished;

    public bool IsLtoActive(EntityTemplate et) => GameState.Player.LtoState.TryGetValue(et.EntityTemplateId, out var state) && IsActive(state);

    public bool IsLtoActive(int ltoEntityTemplateId) => Find(ltoEntityTemplateId) is { } et && IsLtoActive(et);

    public bool IsGroupLtoActive(string? groupId) => !string.IsNullOrEmpty(groupId) && _groupLtos[groupId].Any(IsLtoActive);

    /// <summary>The offer's time is up, but nobody has ended it yet. A run without an end has none to wait for.</summary>
    public bool IsNowExpired(EntityTemplate et) => IsLtoActive(et)
        && !(GameState.Player.LtoState[et.EntityTemplateId].ExpiresOn?.ToDateTime() > GameTime.Now);

    /// <summary>A payment for what the offer sells in the run that it is in now.</summary>
    public static PurchaseOrder Order(int ltoEntityTemplateId) => new()
    {
        LtoEntityTemplateId = ltoEntityTemplateId,
        LtoExpiresOn = GameState.Player.LtoState.GetValueOrDefault(ltoEntityTemplateId)?.ExpiresOn,
    };

    /// <summary>What hangs on a payment. One that comes when the offer's run is over leaves the next run alone.</summary>
    public static IEnumerable<PlayerCommand> GetPurchaseCommands(PurchaseOrder order) =>
        order.LtoExpiresOn is { } end && !end.Equals(GameState.Player.LtoState.GetValueOrDefault(order.LtoEntityTemplateId)?.ExpiresOn)
            ? []
            : GetPurchaseCommands(order.LtoEntityTemplateId, order.EntityTemplateId);

    /// <summary>What hangs on a purchase from an offer: its end, unless there is more to buy, and the offer that follows it.</summary>
    private static IEnumerable<PlayerCommand> GetPurchaseCommands(int ltoEntityTemplateId, int productEtid)
    {
        if (Find(ltoEntityTemplateId) is not { Components.Lto: { } offer } et)
        {
            yield break;
        }

        if (offer.LtoItems.Count > 0)
        {
            yield return MarkLTOEtidPurchasedCommand.Create(et.EntityTemplateId, productEtid);
            var bought = GameState.Player.LtoState.GetValueOrDefault(et.EntityTemplateId)?.PurchasedEtids ?? (IList<int>)[];
            if (offer.LtoItems.Any(item => item.IapEntityTemplateId != productEtid && !bought.Contains(item.IapEntityTemplateId)))
            {
                yield break;
            }
        }

        yield return MarkLTOCompleteCommand.Create(et.EntityTemplateId, didPurchase: true);
        if (Find(offer.StartLtoOnPurchase) is not null)
        {
            yield return StartLTOCommand.Create(offer.StartLtoOnPurchase);
        }
    }

    public Task MarkLtoPurchaseComplete(EntityTemplate et) =>
        PlayerCommand.EnqueueTogether([.. GetPurchaseCommands(et.EntityTemplateId, et.Components.Lto.IapEntityTemplateId)]);

    public Task MarkLtoPurchaseComplete(int ltoEntityTemplateId) =>
        Find(ltoEntityTemplateId) is { } et ? MarkLtoPurchaseComplete(et) : Task.CompletedTask;

    private static EntityTemplate? Find(int ltoEntityTemplateId) => ltoEntityTemplateId == 0
        ? null
        : GameState.Player.GetEntityTemplateById(ltoEntityTemplateId) is { Components.Lto: not null } et ? et : null;

    /// <summary>Each step sees what the one before has done: of two offers in a group, the first to start keeps the other out.</summary>
    private async Task UpdateLTOs()
    {
        _isUpdatingLtos = true;
        try
        {
            foreach (var et in _allLtoEts.Where(IsDue))
            {
                var offer = et.Components.Lto;
                if (IsNowExpired(et))
                {
                    await MarkLTOCompleteCommand.Create(et.EntityTemplateId, didPurchase: false).Enqueue();
                    await Start(offer.StartLtoOnExpire);
                }

                if (!IsLtoActive(et))
                {
                    if (CanAutoStartLto(et))
                    {
                        await StartLTOCommand.Create(et.EntityTemplateId).Enqueue();
                    }
                }
                else if (!ServiceLocator.Requirements.CheckVisibleAndUnlocked(offer).Successful)
                {
                    await MarkLTOCompleteCommand.Create(et.EntityTemplateId, didPurchase: false).Enqueue();
                }
            }
        }
        finally
        {
            _isUpdatingLtos = false;
        }
    }

    /// <summary>The offer starts or ends now. Nearly always none does, so this comes first and asks for everything once.</summary>
    private bool IsDue(EntityTemplate et)
    {
        var offer = et.Components.Lto;
        var player = GameState.Player;
        var now = GameTime.Now;
        var state = player.LtoState.TryGetValue(et.EntityTemplateId, out var found) ? found : null;
        return state is not null && IsActive(state)
            ? !(state.ExpiresOn?.ToDateTime() > now) || !ServiceLocator.Requirements.CheckVisibleAndUnlocked(offer, player, now).Successful
            : CanAutoStart(offer, state, player, now);
    }

    private async Task Start(int ltoEntityTemplateId)
    {
        if (CanStartLto(ltoEntityTemplateId))
        {
            await StartLTOCommand.Create(ltoEntityTemplateId).Enqueue();
        }
    }
}
