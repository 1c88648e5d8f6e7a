using System.Reflection;

namespace Studio.Game.Tests;

/// <summary>
/// A command knows the moment at which it was given, and passes it on to what it calls. It asks no other clock, and calls nothing that does but what is
/// named here.
/// </summary>
public sealed class CommandClockTest
{
    private static readonly string[] _exceptions =
    [
        // Screens ask these, too, and have no moment to give.
        "Player.GetOrAddAchievementState", "Player.ScoreAchievement", "AlbumEventManager.GetAlbumEventState", "ShopItem.GetCost", "RequirementManager.AssessCosts",
        "ProgressiveIapManager.GetState", "LobbyScrollerView.IsComplete", "ZomperSeasonsManager.RecordMatchResult",

        // Whoever looks into a complaint compares it with what the device has logged.
        "HighStakesState.RecordAuditTrail",
    ];

    [Fact]
    public void Commands_ask_no_clock()
    {
        var commands = typeof(IPlayerCommand).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IPlayerCommand))).ToList();
        Assert.True(commands.Count > 200, "Hardly any command is found");
        var clocks = commands.SelectMany(FindClocks).ToList();
        var faults = clocks.Where(found => !_exceptions.Contains(found.Asked)).Select(found => $"{found.Command} asks {found.Asked}").ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(_exceptions.Except(clocks.Select(found => found.Asked)));
    }

    private static IEnumerable<(string Command, string Asked)> FindClocks(Type command)
    {
        var seen = command.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            .Where(method => method.Name == nameof(ISimpleCommand.Run) || method.Name.EndsWith(nameof(IPlayerCommand.ExecuteCommand), StringComparison.Ordinal))
            .Concat(command.GetNestedTypes(BindingFlags.NonPublic).SelectMany(type => type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)).Where(method => method.Name == "MoveNext"))
            .ToHashSet<MethodBase>();
        var open = new Queue<MethodBase>(seen);
        while (open.TryDequeue(out var method))
        {
            foreach (var called in MethodCalls.Of(method).Where(seen.Add))
            {
                if (IsClock(called) || (called.Module == command.Module && !IsOwn(called) && MethodCalls.Of(called).Any(IsClock)))
                {
                    yield return (command.Name, $"{called.DeclaringType!.Name}.{called.Name}");
                }
                else if (IsOwn(called))
                {
                    open.Enqueue(called);
                }
            }
        }

        bool IsOwn(MethodBase method) => method.DeclaringType == command || method.DeclaringType?.DeclaringType == command;
    }

    private static bool IsClock(MethodBase method) => method.DeclaringType is { } type && (
        (type == typeof(GameTime) && method.Name.StartsWith("get_Now", StringComparison.Ordinal))
        || (type.IsAssignableTo(typeof(ITimeProvider)) && method.Name is "get_GameTime" or "get_LocalTime" or nameof(ITimeProvider.GetGameTime))
        || method.Name == "get_UtcNow");
}
