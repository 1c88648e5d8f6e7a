/*
 * Sends small commands that set flags, counters, timers and maps, and reads the result from the
 * player. Nothing is awaited: on an idle device a command has run by the time Enqueue returns, so
 * each step builds on the one before.
 */
namespace Studio.Game.Tests;

public sealed class PlayerStateCommandsTest : IDisposable
{
    private readonly TestDevice _device = TestDevice.Start();

    private Player Player => _device.Player;

    public void Dispose() => _device.Dispose();

    [Fact]
    public void An_increment_is_based_on_the_value_when_the_command_was_created()
    {
        SetFlagCommand.Create("flag", -3).Enqueue();
        // The flag is already -3 when this is created, so the command sets it to -3 + 5 = 2.
        SetFlagCommand.CreateIncrement(Player, "flag", 5).Enqueue();
        // Both are created while the counter is 0, so both set it to 1 and the result is 1, not 2.
        var first = SetCounterCommand.IncrementCounter("counter");
        var second = SetCounterCommand.Increment("counter", 1);
        first.Enqueue();
        second.Enqueue();

        Assert.Equal(2, Player.GetFlag("flag", 0));
        Assert.Equal(1, Player.GetCounterValue("counter"));
    }

    [Fact]
    public void Timers_are_stored_in_whole_seconds_rounded_toward_zero()
    {
        SetTimerCommand.Create("after", DateTime.UnixEpoch.AddSeconds(1.9)).Enqueue();
        SetTimerCommand.Create("before", DateTime.UnixEpoch.AddSeconds(-1.9)).Enqueue();
        SetTimerCommand.Create("now").Enqueue();

        // -1.9 becomes -1; rounding down would give -2.
        Assert.Equal((1, -1), (Player.ClientTimers["after"], Player.ClientTimers["before"]));
        Assert.Equal(0, Player.GetTimeSinceTimer("now"));
    }

    [Fact]
    public void Engagement_values_can_be_cleared_one_by_one_or_all_at_once()
    {
        foreach (string id in new[] { "a", "b", "c" })
        {
            SetEngagementModValueCommand.Create(id, 1.5f).Enqueue();
        }

        ClearEngagementModValueCommand.Create("b").Enqueue();
        // Clearing an unknown id leaves the other values as they are.
        ClearEngagementModValueCommand.Create("unknown").Enqueue();
        Assert.Equal(["a", "c"], Player.EngagementModValues.Keys);

        ForceResetAllEngagementModValuesCommand.Create().Enqueue();
        Assert.Empty(Player.EngagementModValues);
    }

    [Fact]
    public void The_foreign_game_state_can_be_replaced_as_a_whole_or_by_key()
    {
        SetForeignGameStateKeyCommand.Create("c", "3").Enqueue();
        Assert.Equal("3", Player.ForeignGameState.Map["c"]);

        // The key "c" set above must vanish, as the new map replaces the old one and is not merged
        // into it.
        SetForeignGameStateCommand.Create(new Dictionary<string, string> { ["a"] = "1", ["b"] = "2" }).Enqueue();
        Assert.Equal(["a", "b"], Player.ForeignGameState.Map.Keys);

        SetForeignGameStateCommand.Create(new Dictionary<string, string>()).Enqueue();
        Assert.Empty(Player.ForeignGameState.Map);
    }
}
