/*
 * Checks two commands that keep records about a player's account: the turns of recent days, and
 * the push tokens of the devices.
 */
namespace Studio.Game.Tests;

public class AccountCommandsTest
{
    [Fact]
    public async Task The_daily_turn_counts_of_the_last_30_days_are_kept()
    {
        using var game = new PlayerGame();
        // Each command moves the turns counted so far into the list and resets the counter. Day 1
        // stores 0 and day 33 stores 32, so the last 30 entries are 3 to 32.
        for (int day = 1; day <= 33; day++)
        {
            await LogDAUCommand.Create(day).Enqueue();
            Assert.Equal(0, game.Player.DailyTurnsCompleted);
            game.Player.DailyTurnsCompleted = day;
        }

        Assert.Equal(Enumerable.Range(3, 30), game.Player.RecentDaysTurnsPlayed);
        Assert.Equal((33, 33), (game.Player.DauDate, game.Player.DauCount));
    }

    [Fact]
    public async Task Each_device_has_one_push_token_which_is_never_logged()
    {
        using var game = new PlayerGame();
        await RecordDeviceTokenCommand.Create("a", "Android", "secret-1").Enqueue();
        await RecordDeviceTokenCommand.Create("b", "Android", "secret-2").Enqueue();
        // Device "a" reports again, so its token is replaced in place and no third entry appears.
        await RecordDeviceTokenCommand.Create("a", "Android", "secret-3").Enqueue();

        Assert.Equal([("a", "secret-3"), ("b", "secret-2")], game.Player.DeviceTokens.Select(device => (device.Idfa, device.Token)));
        Assert.DoesNotContain(game.Log, line => line.Contains("secret"));
    }
}
