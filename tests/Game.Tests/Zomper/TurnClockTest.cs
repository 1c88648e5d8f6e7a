/*
 * Checks the turn timer by moving the game's clock with `Wait` and asking the match handler for
 * the remaining time. `Start` sets the tuning before it creates the match and starts the turn, so
 * that the turn begins with the wanted limit.
 */
namespace Studio.Game.Tests;

public sealed class TurnClockTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task The_turn_timer_ignores_pauses_and_long_device_sleep()
    {
        var handler = await Start(30);
        Assert.Equal(35, handler.GetTurnTimeRemaining());

        _game.Wait(TimeSpan.FromHours(1));
        // The hour costs only 35 - 33.9 = 1.1 seconds, because a long gap counts as sleep.
        Assert.Equal(33.9f, handler.GetTurnTimeRemaining(), 0.01f);
        handler.PauseTurn();
        _game.Wait(TimeSpan.FromSeconds(5));
        handler.ResumeTurn();
        // The five paused seconds cost nothing, so 33.9 seconds remain, or about 339 steps of a
        // tenth. The range leaves room for rounding, and the limit of 1000 stops the loop if the
        // turn never ends.
        int tenths = 0;
        for (; !handler.CheckPlayerTurnOver() && tenths < 1000; tenths++)
        {
            _game.Wait(TimeSpan.FromSeconds(0.1));
        }

        Assert.InRange(tenths, 338, 342);
        Assert.Equal(0, handler.PlayerTurnState.TimeRemaining);
    }

    [Fact]
    public async Task A_turn_without_a_timer_never_times_out()
    {
        var handler = await Start(0);
        _game.Wait(TimeSpan.FromHours(1));
        Assert.False(handler.CheckPlayerTurnOver());
    }

    /// <param name="seconds">The time for a turn, to which five seconds are added; 0 for no limit.</param>
    private async Task<ZomperMatchHandler> Start(int seconds)
    {
        var tuning = _game.MatchTuning("classic");
        (tuning.DisableTimer, tuning.PlayerTurnTime) = (seconds == 0, seconds);
        var handler = (await SensiblePlayer.StartMatch()).Handler;
        await handler.SetTurnStatus(PlayerTurnStatus.StartTurn);
        await handler.StartTurn(5);
        return handler;
    }
}
