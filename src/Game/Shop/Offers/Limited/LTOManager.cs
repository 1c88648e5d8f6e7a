namespace Studio.Game;

/// <summary>Starts and ends limited-time offers, which may recur.</summary>
public sealed partial class LTOManager : IUpdateable
{
    private static readonly Logger _log = Logger.For<LTOManager>();

    private List<EntityTemplate> _allLtoEts = [];
    private ILookup<string, EntityTemplate> _groupLtos = Array.Empty<EntityTemplate>().ToLookup(et => "");
    private bool _isUpdatingLtos;

    /// <summary>True if the feature was unlocked at the last check. Then stays true until the game restarts.</summary>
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

    /// <summary>Starts and ends the offers that are due.</summary>
    public Task StartWhatIsDue()
    {
        IsEnabled = IsEnabled
            || (GameState.Player?.Experiments?.RemoteConfigLoaded == true && Feature.IsUnlocked(KnownETs.FeatureLTO));
        return IsEnabled && !_isUpdatingLtos ? UpdateLTOs() : Task.CompletedTask;
    }

    /// <summary>Returns the active offers.</summary>
    public List<EntityTemplate> GetActiveLtos(bool sorted) => [.. _allLtoEts.Where(IsLtoActive)];

    public static bool IsActive(LTOState state) => !state.MarkedFinished;

    public bool IsLtoActive(EntityTemplate et) => GameState.Player.LtoState.TryGetValue(et.EntityTemplateId, out var state) && IsActive(state);

    public bool IsLtoActive(int ltoEntityTemplateId) => Find(ltoEntityTemplateId) is { } et && IsLtoActive(et);

    public bool IsGroupLtoActive(string? groupId) => !string.IsNullOrEmpty(groupId) && _groupLtos[groupId].Any(IsLtoActive);

    /// <summary>Returns true if the offer has expired but hasn't been ended yet. Also true for active offers without an expiry date.</summary>
    public bool IsNowExpired(EntityTemplate et) => IsLtoActive(et)
        && !(GameState.Player.LtoState[et.EntityTemplateId].ExpiresOn?.ToDateTime() > GameTime.Now);

    /// <summary>Creates a purchase order for a product of the offer's current run.</summary>
    public static PurchaseOrder Order(int ltoEntityTemplateId) => new()
    {
        LtoEntityTemplateId = ltoEntityTemplateId,
        LtoExpiresOn = GameState.Player.LtoState.GetValueOrDefault(ltoEntityTemplateId)?.ExpiresOn,
    };

    /// <summary>
    /// Returns the commands to run when a product of the offer has been paid for. Returns none if the offer's run has ended meanwhile, so that a
    /// later run isn't affected.
    /// </summary>
    public static IEnumerable<PlayerCommand> GetPurchaseCommands(PurchaseOrder order) =>
        order.LtoExpiresOn is { } end && !end.Equals(GameState.Player.LtoState.GetValueOrDefault(order.LtoEntityTemplateId)?.ExpiresOn)
            ? []
            : GetPurchaseCommands(order.LtoEntityTemplateId, order.EntityTemplateId);

    /// <summary>
    /// Returns the commands that end the offer, unless the player can still buy other products in it, and that start the offer that follows it.
    /// </summary>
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

    /// <summary>Handles the offers one after the other, because each change affects the next: in a group, only the first offer can start.</summary>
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

    /// <summary>
    /// Returns true if the offer must be started or ended now. Checked before anything else, because most of the time nothing is due.
    /// </summary>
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
