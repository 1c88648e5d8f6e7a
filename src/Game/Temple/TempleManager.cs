namespace Studio.Game;

/// <summary>
/// The temple. It is open for some days of each cycle, and players dig for the gems that open its doors. Each cycle starts from the beginning, with
/// one pickaxe.
/// </summary>
public sealed partial class TempleManager
{
    private const string PlayedTimer = "temple_last_played";
    private const string EngagementName = "temple";
    private const int PriceWithoutConfig = 20;

    public static EntityTemplate? GetEntityTemplate() => ET.Get(KnownETs.FeatureTemple);

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureTemple);

    /// <summary>True if the temple is open and has a closed door left. Reading this starts a new cycle if one is due.</summary>
    public bool IsActive => IsUnlocked && IsOpen(GameTime.Now) && !GetState().IsOver;

    /// <summary>True if the player hasn't visited the temple for a day.</summary>
    public bool ShouldForceShow => IsActive && GameState.Player.GetTimeSinceTimer(PlayedTimer) >= 24 * 3600;

    public static int Pickaxes => GameState.Player.GetResourceValue(KnownETs.ResourceTemplePickaxe, GameTime.Now, includeExpiring: true);

    /// <summary>Returns the cycle at a time, and whether the temple is open then.</summary>
    public static bool GetStartEndTime(DateTime now, out DateTime startTime, out DateTime endTime)
    {
        startTime = endTime = DateTime.MinValue;
        if (GetEntityTemplate()?.Components?.Temple?.Schedule is not { } schedule)
        {
            return false;
        }

        return RecurringWindow.Find(schedule.StartTime, schedule.Duration, schedule.RecurDuration, now, out startTime, out endTime);
    }

    public static bool IsOpen(DateTime now) => GetStartEndTime(now, out _, out _);

    /// <summary>Returns when the temple closes. The last second of a cycle belongs to it.</summary>
    public static DateTime GetClosing(DateTime now)
    {
        GetStartEndTime(now, out _, out var end);
        return end.AddSeconds(1);
    }

    /// <summary>Returns when the temple opens next, whether or not it is open now.</summary>
    public static DateTime GetNextStart(DateTime now)
    {
        GetStartEndTime(now, out var start, out _);
        return start > now ? start : start.AddSeconds(GetEntityTemplate()?.Components?.Temple?.Schedule?.RecurDuration ?? 0);
    }

    /// <summary>Returns the player's progress in this cycle. The first call in a new cycle starts it.</summary>
    public TempleState GetState()
    {
        int cycle = GetCycle(GameTime.Now);
        if (GameState.Player.TempleState is { } state && state.Id == cycle)
        {
            return state;
        }

        var fresh = TempleState.Begin(cycle);
        TempleResetCommand.Create(fresh).Enqueue().WrapErrors();
        return GameState.Player.TempleState is { } begun && begun.Id == cycle ? begun : fresh;
    }

    /// <summary>The same for commands: starts a new cycle within the command.</summary>
    public static TempleState GetState(Player player, DateTime now)
    {
        int cycle = GetCycle(now);
        if (player.TempleState?.Id != cycle)
        {
            ResetPlayerState(player, TempleState.Begin(cycle), now);
        }

        return player.TempleState!;
    }

    /// <summary>
    /// Starts a cycle with one pickaxe. Pickaxes left from the last cycle are removed, except one from a video that ended after the temple had
    /// closed. If the clock was ahead, the cycle that it seemed to end continues unchanged.
    /// </summary>
    public static void ResetPlayerState(Player player, TempleState state, DateTime now)
    {
        int left = player.GetResourceValue(KnownETs.ResourceTemplePickaxe, now, includeExpiring: true);
        int pickaxes;
        if (player.TempleState?.Replaced is { } running && running.Id == state.Id)
        {
            player.TempleState = running;
            (pickaxes, running.PickaxesLeft) = (running.PickaxesLeft, 0);
        }
        else
        {
            bool hasLateVideo = player.TempleState?.RvCooldownTimestamp is { } ready && !IsOpen(ready.ToDateTime() - TemplePurchasePickaxeCommand.VideoRest);
            pickaxes = hasLateVideo ? 2 : 1;
            if (player.TempleState is { } last)
            {
                (last.Replaced, last.PickaxesLeft) = (null, left);
                state.Replaced = last;
            }

            player.TempleState = state;
        }

        player.EngagementModValues.Remove(EngagementName);
        player.GrantResource(KnownETs.ResourceTemplePickaxe, pickaxes - left, now, new GrantContext(GrantContextType.TempleReset));
    }

    /// <summary>Returns the price of a pickaxe in gems.</summary>
    public static int GetPickaxeCost() => FindPickaxeConfig()?.PickaxeCost ?? PriceWithoutConfig;

    /// <summary>Returns the number of pickaxes for a finished match.</summary>
    public static int GetMatchPickaxeCount() => FindPickaxeConfig() is { } config
        ? GameState.Player.GetValueModifiedByEngagement(config.NumPickaxesPerTurn, KnownETs.EngagementModTemplePickaxe, EngagementName)
        : 0;

    /// <summary>Grants the pickaxes for an ordinary match that the player has finished.</summary>
    public async Task PayForMatch(Match match, MatchEndSummary summary)
    {
        if (match.IsClassicMatch && !match.HasGivenUp && IsActive && GetMatchPickaxeCount() is > 0 and var count)
        {
            summary.Brought.Pickaxes = count;
            await GivePickaxe(count);
        }
    }

    public Task GivePickaxe(int amount)
    {
        LogTempleEarnAxe(amount);
        return GrantResourceCommand.Create(KnownETs.ResourceTemplePickaxe, amount, "match", null).Enqueue();
    }

    /// <summary>Opens the temple. The back button leads to the lobby, whatever screen the temple was opened from.</summary>
    /// <param name="source">What has opened it, for analytics.</param>
    public async Task BeginPlay(string source, bool back = false)
    {
        LogTempleViewUi(source);
        await SetTimerCommand.Create(PlayedTimer).Enqueue();
        if (ServiceLocator.UI.ActiveScene is { InputEnabled: true } scene && scene.GetActiveScreenView() is not TempleScreenView)
        {
            await scene.BeginShowScreenAsync(MainScene.TempleViewId, null, immediate: false, back, TransitionType.Swipe, MainScene.LobbyScreenViewId);
        }
    }

    /// <summary>Returns the number of the current or next cycle: the lower 32 bits of its start in seconds.</summary>
    private static int GetCycle(DateTime now)
    {
        GetStartEndTime(now, out var start, out _);
        return unchecked((int)(long)start.ToUnixTime());
    }

    private static TemplePickaxeConfig? FindPickaxeConfig() => GetEntityTemplate()?.Components?.Temple?.PickaxeConfigs
        .FirstOrDefault(config => ServiceLocator.Requirements.CheckRequirements(config.Requirements, GameState.Player, GameTime.Now));
}
