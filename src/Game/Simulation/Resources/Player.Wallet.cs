using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// The amounts of the player's resources.
public sealed partial class Player
{
    /// <summary>Reasons for changes that happen automatically, without any action by the player.</summary>
    private static readonly HashSet<GrantContextType> _comesByItself =
        [GrantContextType.RegeneratingResource, GrantContextType.LevelSyncing, GrantContextType.TempleReset];

    public int GetGems(DateTime currTime) => GetResourceValue(KnownETs.Gems, currTime, includeExpiring: true);

    /// <summary>An older name of <see cref="GetGems"/>.</summary>
    public int GetCoins(DateTime currTime) => GetGems(currTime);

    /// <inheritdoc cref="GetCoins"/>
    public int GetCash(DateTime currTime) => GetGems(currTime);

    public int GetResourceValue(int etid, DateTime currTime, bool includeExpiring) =>
        GetResourceValue(GetEntityTemplateById(etid), currTime, includeExpiring);

    /// <summary>
    /// Returns the permanent amount, optionally including expiring units. If the player never had the resource, returns its initial value.
    /// </summary>
    public int GetResourceValue(EntityTemplate? et, DateTime currTime, bool includeExpiring)
    {
        if (FindResource(et) is not { } resource)
        {
            return 0;
        }

        if (resource.Storage != ResourceStoragelocation.WalletStorageLocation)
        {
            _log.Error($"Unsupported resource location {resource.Storage}");
            return 0;
        }

        int value = Wallet.TryGetValue(et!.EntityTemplateId, out int amount) ? amount : GetInitialResourceValue(resource);
        return includeExpiring ? value + GetExpiringResourceValue(et, currTime) : value;
    }

    /// <summary>Returns the first initial value whose requirements are met, or 0 if there is none.</summary>
    public int GetInitialResourceValue(ResourceComponent rsc) =>
        rsc.InitialValues.FirstOrDefault(i => ServiceLocator.Requirements.CheckRequirements(i.Requirements, this, GameTime.Now))?.Value ?? 0;

    /// <summary>Saves the initial values of all resources that the player hasn't had yet.</summary>
    public void AssertAllResourceInitialValues()
    {
        foreach (var et in GetEntityTemplatesByTag(EntityTag.ResourceWithIv, includeAbstract: false))
        {
            AssertResourceInitialValue(et);
        }
    }

    /// <summary>Saves the initial value of a resource, unless the player already has an amount.</summary>
    public void AssertResourceInitialValue(EntityTemplate? et)
    {
        if (et is null)
        {
            _log.Error("ET was null - could not assert IV");
            return;
        }

        if (et.Components?.Resource is not { } resource)
        {
            _log.Error($"{et.EntityTemplateId} wasn't a resource - could not assert IV");
            return;
        }

        if (resource.Storage != ResourceStoragelocation.WalletStorageLocation)
        {
            _log.Error($"Unsupported resource location {resource.Storage}");
            return;
        }

        if (Wallet.ContainsKey(et.EntityTemplateId))
        {
            return;
        }

        var configuration = ServiceLocator.UniversalGameConfiguration;
        Wallet[et.EntityTemplateId] = et.EntityTemplateId == KnownETs.Gems && configuration?.IsEnabledForPlayer(this) == true
            ? configuration.HardCurrencyStartingValue
            : GetInitialResourceValue(resource);
    }

    /// <summary>Sets the permanent amount, limited to the resource's range, and notifies listeners. Returns the stored amount.</summary>
    public int SetResourceValue(EntityTemplate? et, int newVal, DateTime currTime, GrantContext grantContext)
    {
        if (FindResource(et) is not { } resource)
        {
            return 0;
        }

        int id = et!.EntityTemplateId;
        newVal = Math.Max(Math.Min(newVal, resource.MaxValue), resource.MinValue);
        int old = GetResourceValue(et, currTime, includeExpiring: false);
        ServiceLocator.CollectionLevelManager.OnResourceChanged(this, id, old, newVal);
        ServiceLocator.CollectionLevelManager.FixMissedCollectionSetUnlocks(this, currTime);

        // Store the amount before notifying others, because a resulting level-up may change the same resource again.
        bool isStored = resource.Storage == ResourceStoragelocation.WalletStorageLocation;
        if (isStored)
        {
            Wallet[id] = newVal;
        }

        int change = newVal - old;
        if (change != 0 && !_comesByItself.Contains(grantContext.GrantContextType))
        {
            NotePlay();
        }

        if (change > 0)
        {
            OnResourceGained(et, old, newVal, currTime, grantContext);
        }
        else if (change < 0 && et.Tags.Contains(EntityTag.RegeneratingResource) && old >= GetRegeneratingResourceMaxValue(et))
        {
            RegeneratingResourceState[id] = Timestamp.FromDateTime(currTime.AddSeconds(resource.RegenerateResourceSeconds));
        }

        ResourceChangedModelEvent.Raise(this, id.ToString(), change);
        if (!isStored)
        {
            _log.Error($"Unsupported resource location {resource.Storage}");
            return 0;
        }

        ServiceLocator.Analytics.LogResourceChanged(et, newVal, change, grantContext, isExpiring: false);
        return Wallet[id];
    }

    public int GrantResource(int etid, int amount, DateTime currTime, GrantContext grantContext) =>
        GrantResource(GetEntityTemplateById(etid), amount, currTime, grantContext);

    /// <summary>
    /// Adds an amount, or removes it if negative. Expiring units are spent first, starting with those that expire soonest. Returns the new total.
    /// </summary>
    public int GrantResource(EntityTemplate? et, int amount, DateTime currTime, GrantContext grantContext)
    {
        if (et is null)
        {
            return 0;
        }

        _log.Info($"Granting {et.EntityTemplateId} x{amount}");
        if (FindResource(et) is null)
        {
            return 0;
        }

        FlushAndSortExpiringWallet(currTime);
        int expiring = GetExpiringResourceValue(et, currTime);
        int spent = amount < 0 ? (int)Math.Min(expiring, -(long)amount) : 0;
        SpendExpiringUnits(et.EntityTemplateId, spent);
        amount += spent;
        expiring -= spent;

        ServiceLocator.Analytics.LogResourceChanged(et, expiring, -spent, grantContext, isExpiring: true);
        ServiceLocator.Ads.TrackVirtualResourceTransaction(amount, EntityTemplateManager.GetEntityTemplateName(et));

        // Prevents an overflow, which would result in a negative amount and remove everything.
        long wallet = (long)GetResourceValue(et, currTime, includeExpiring: false) + amount;
        return expiring + SetResourceValue(et, int.CreateSaturating(wallet), currTime, grantContext);
    }

    public int GetResourceMaxValue(int etid) => GetResourceMaxValue(GetEntityTemplateById(etid));

    public int GetResourceMaxValue(EntityTemplate? et) => FindResource(et)?.MaxValue ?? 0;

    public int GetRegeneratingResourceMaxValue(int etid) => GetRegeneratingResourceMaxValue(GetEntityTemplateById(etid));

    /// <summary>Returns the amount up to which a resource regenerates.</summary>
    public int GetRegeneratingResourceMaxValue(EntityTemplate? et) =>
        FindResource(et) switch
        {
            null => 0,
            { RegenerateResourceMaxAmount: > 0 and var cap } => cap,
            var resource => resource.MaxValue,
        };

    /// <summary>Returns true if a resource has reached the amount up to which it regenerates.</summary>
    public bool HasRegenerated(EntityTemplate? et, DateTime currTime) =>
        GetResourceValue(et, currTime, includeExpiring: true) >= GetRegeneratingResourceMaxValue(et);

    private void OnResourceGained(EntityTemplate et, int old, int newVal, DateTime currTime, GrantContext grantContext)
    {
        if (et.Tags.Contains(EntityTag.Collectible))
        {
            CollectibleTimestamps[et.EntityTemplateId] = (long)currTime.ToUnixTime();
        }

        ServiceLocator.LevelManager.OnResourceAdded(this, et.EntityTemplateId, newVal - old, currTime);
        if (et.EntityTemplateId == KnownETs.ResourceCollectionLevel)
        {
            OnCollectionLevelRaised(old, newVal, currTime, grantContext);
        }
    }

    /// <summary>Returns the template's resource component. If there is none, logs an error and returns null.</summary>
    private static ResourceComponent? FindResource(EntityTemplate? et)
    {
        if (et is not null && et.Components?.Resource is null)
        {
            _log.Error($"{et.EntityTemplateId} wasn't a resource");
        }

        return et?.Components?.Resource;
    }
}
