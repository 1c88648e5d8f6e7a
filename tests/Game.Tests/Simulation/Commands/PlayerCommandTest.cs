/*
 * Checks that CommandTime is taken from the header once and then kept, outside of equality and
 * clones.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

public class PlayerCommandTest
{
    [Fact]
    public void The_time_of_a_command_is_cached_when_first_read_but_not_copied_to_clones()
    {
        var command = SetFlagCommand.Create("flag", 1);
        Assert.ThrowsAny<Exception>(() => command.CommandTime);
        command.Header = new() { CreatedOn = new Timestamp { Seconds = 10, Nanos = 199 } };
        var other = command.Clone();

        // A tick is 100 nanoseconds, so 199 become one tick and the rest is dropped.
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(10).AddTicks(1), command.CommandTime);
        Assert.Equal(other, command);
        command.Header.CreatedOn.Seconds = 20;
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(10).AddTicks(1), command.CommandTime);
        Assert.Equal(20, command.Clone().CommandTime.Second);
    }
}
