namespace Studio.Game;

/// <summary>
/// The temple: open for some days of each cycle, in which players dig for gems that open its doors. Each cycle begins anew, with one
/// pickaxe.
/// </summary>
public sealed partial class TempleManager
{
    private const string PlayedTimer = "temple_last_played";
    private const string EngagementName = "temple";
    private const int PriceWithoutConfig = 20;

    public static EntityTemplate? GetEntityTemplate() => ET.Get(KnownETs.FeatureTemple);

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureTemple);

    /// <summary>The temple can be played: it is open, and a door is still closed. Asking begins a new cycle when one is due.</summary>
    public bool IsActive => IsUnlocked && IsOpen(GameTime.Now) && !GetState().IsOver;

    /// <summary>The player has not been there for a day.</summary>
    public bool ShouldForceShow => IsActive && GameState.Player.GetTimeSinceTimer(PlayedTimer) >= 24 * 3600;

    public static int Pickaxes => GameState.Player.GetResourceValue(KnownETs.ResourceTemplePickaxe, GameTime.Now, includeExpiring: true);

    /// <summary>The cycle that runs at a time, and whether the temple is open then.</summary>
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

    /// <summary>The moment at which the temple closes. The last second of a cycle belongs to it.</summary>
    public static DateTime GetClosing(DateTime now)
    {
        GetStartEndTime(now, out _, out var end);
        return end.AddSeconds(1);
    }

    /// <summary>When the temple opens the next time, whether it is open now or not.</summary>
    public static DateTime GetNextStart(DateTime now)
    {
        GetStartEndTime(now, out var start, out _);
        return start > now ? start : start.AddSeconds(GetEntityTemplate()?.Components?.Temple?.Schedule?.RecurDuration ?? 0);
    }

    /// <summary>What the player has done in this cycle. The first call in a new one has it begin.</summary>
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

    /// <summary>The same inside a command: a new cycle begins at once.</summary>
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
    /// Begins a cycle with one pickaxe: those that are left of the last one are gone, but for that of a video which ended after the temple
    /// had closed. When a clock was ahead, the cycle that it seemed to end goes on as it was.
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

    /// <summary>What a pickaxe costs in gems.</summary>
    public static int GetPickaxeCost() => FindPickaxeConfig()?.PickaxeCost ?? PriceWithoutConfig;

    /// <summary>How many pickaxes a finished match brings.</summary>
    public static int GetMatchPickaxeCount() => FindPickaxeConfig() is { } config
        ? GameState.Player.GetValueModifiedByEngagement(config.NumPickaxesPerTurn, KnownETs.EngagementModTemplePickaxe, EngagementName)
        : 0;

    /// <summary>Brings the pickaxes of an ordinary match that the player has played to its end.</summary>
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

    /// <summary>Leads into the temple, and back from there to the lobby.</summary>
    /// <param name="source">From where, for the statistics.</param>
    public async Task BeginPlay(string source, bool back = false)
    {
        LogTempleViewUi(source);
        await SetTimerCommand.Create(PlayedTimer).Enqueue();
        if (ServiceLocator.UI.ActiveScene is { InputEnabled: true } scene && scene.GetActiveScreenView() is not TempleScreenView)
        {
            await scene.BeginShowScreenAsync(MainScene.TempleViewId, null, immediate: false, back, TransitionType.Swipe, MainScene.LobbyScreenViewId);
        }
    }

    /// <summary>The number of the cycle that runs or comes next: when it begins, in seconds, of which 32 bits are kept.</summary>
    private static int GetCycle(DateTime now)
    {
        GetStartEndTime(now, out var start, out _);
        return unchecked((int)(long)start.ToUnixTime());
    }

    private static TemplePickaxeConfig? FindPickaxeConfig() => GetEntityTemplate()?.Components?.Temple?.PickaxeConfigs
        .FirstOrDefault(config => ServiceLocator.Requirements.CheckRequirements(config.Requirements, GameState.Player, GameTime.Now));
}
