using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

public class PlayerCommandTest
{
    [Fact]
    public void A_commands_time_stays_as_it_was_first_read_and_belongs_to_no_copy()
    {
        var command = SetFlagCommand.Create("flag", 1);
        Assert.ThrowsAny<Exception>(() => command.CommandTime);
        command.Header = new() { CreatedOn = new Timestamp { Seconds = 10, Nanos = 199 } };
        var other = command.Clone();

        Assert.Equal(DateTime.UnixEpoch.AddSeconds(10).AddTicks(1), command.CommandTime);
        Assert.Equal(other, command);
        command.Header.CreatedOn.Seconds = 20;
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(10).AddTicks(1), command.CommandTime);
        Assert.Equal(20, command.Clone().CommandTime.Second);
    }
}
