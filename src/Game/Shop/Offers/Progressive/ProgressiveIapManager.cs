namespace Studio.Game;

/// <summary>
/// Manages the progressive offer: a sequence of free, video and paid steps. It is available for a while, and starts again after a cooldown.
/// </summary>
public sealed class ProgressiveIapManager
{
    /// <summary>Returns the command that claims a step of the progressive offer when it has been paid for.</summary>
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

    /// <summary>True if the player has claimed all steps of the current run.</summary>
    public bool IsComplete => IsActive && GetState(null).Index >= GetItems().Count;

    /// <summary>True if the offer is active and has steps left to claim.</summary>
    public bool HasSteps => IsActive && !IsComplete;

    public static ProgressiveIapComponent? GetConfig() =>
        GameState.Player.GetEntityTemplateById(KnownETs.FeatureProgressiveIAP)?.Components?.ProgressiveIap is { Duration: > 0 } config ? config : null;

    /// <summary>Returns whether the offer is active, and when that changes, in Unix seconds.</summary>
    public static void GetEventInfo(out bool isActive, out long nextTimestamp)
    {
        var config = GetConfig() ?? throw new InvalidOperationException("There is no progressive offer");
        long now = new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds();
        long period = config.Duration + config.Cooldown;
        long sinceStart = ((now - config.StartTimestamp) % period + period) % period;
        isActive = sinceStart <= config.Duration;
        nextTimestamp = now - sinceStart + (isActive ? config.Duration : period);
    }

    /// <summary>
    /// Returns the player's progress. Only commands pass a player; if a new run has started, its state is then saved in the player record.
    /// </summary>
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

    /// <summary>Returns the index of the first list of steps whose requirements are met, or 0 if there is none.</summary>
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
