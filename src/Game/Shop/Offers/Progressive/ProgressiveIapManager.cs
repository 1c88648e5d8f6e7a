namespace Studio.Game;

/// <summary>A ladder of free, watched and bought steps that is there for a while, and begins anew the next time.</summary>
public sealed class ProgressiveIapManager
{
    /// <summary>What hangs on the payment for a step of the ladder: it is taken.</summary>
    public static PlayerCommand[] GetPurchaseCommands(PurchaseOrder order) =>
        order.ProgressiveStep is { } step ? [new() { ClaimNextProgressiveIapRewards = step }] : [];

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureProgressiveIAP);

    public bool IsActive
    {
        get
        {
            if (!IsUnlocked || GetConfig() is null)
            {
                return false;
            }

            GetEventInfo(out bool isActive, out _);
            return isActive;
        }
    }

    /// <summary>All steps of this time were taken.</summary>
    public bool IsComplete => IsActive && GetState(null).Index >= GetItems().Count;

    /// <summary>The ladder is there, and has steps to take.</summary>
    public bool HasSteps => IsActive && !IsComplete;

    public static ProgressiveIapComponent? GetConfig() =>
        GameState.Player.GetEntityTemplateById(KnownETs.FeatureProgressiveIAP)?.Components?.ProgressiveIap is { Duration: > 0 } config ? config : null;

    /// <summary>Whether the ladder is there now, and the Unix second at which that changes.</summary>
    public static void GetEventInfo(out bool isActive, out long nextTimestamp)
    {
        var config = GetConfig() ?? throw new InvalidOperationException("There is no progressive offer");
        long now = new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds();
        long period = config.Duration + config.Cooldown;
        long sinceStart = ((now - config.StartTimestamp) % period + period) % period;
        isActive = sinceStart <= config.Duration;
        nextTimestamp = now - sinceStart + (isActive ? config.Duration : period);
    }

    /// <summary>Where the player stands. Only a command gives its player, whose record then keeps a new beginning.</summary>
    public ProgressiveIapState GetState(Player? player)
    {
        var reader = player ?? GameState.Player;
        if (reader.ProgressiveIapState is { } state && GameTime.Now < state.EndsAt?.ToDateTime())
        {
            return state;
        }

        GetEventInfo(out _, out long nextTimestamp);
        var fresh = new ProgressiveIapState
        {
            ListIndex = GetItemListIndex(reader),
            EndsAt = new() { Seconds = nextTimestamp },
        };
        if (player is not null && IsActive)
        {
            player.ProgressiveIapState = fresh;
        }

        return fresh;
    }

    public IList<ProgressiveIapItem> GetItems() => GetItems(GetState(null));

    public static IList<ProgressiveIapItem> GetItems(ProgressiveIapState state) =>
        GetConfig()?.ItemLists.ElementAtOrDefault(state.ListIndex)?.Items ?? (IList<ProgressiveIapItem>)[];

    /// <summary>The first ladder that is meant for the player, else the first of all.</summary>
    public static int GetItemListIndex(Player player)
    {
        var lists = GetConfig()!.ItemLists;
        for (int i = 0; i < lists.Count; i++)
        {
            if (ServiceLocator.Requirements.CheckRequirements(lists[i].Requirements, player, GameTime.Now))
            {
                return i;
            }
        }

        return 0;
    }
}
