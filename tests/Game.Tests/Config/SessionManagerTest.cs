/*
 * Checks how SessionManager counts play time and adds it to the player's SessionSeconds. Time that
 * has been played is first held as the running session and then banked, either by Update after
 * more than a minute or when the game is suspended. Play moves the clock and runs the updates as
 * the game loop would. SessionManager is static, so each test first starts its own device or game.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

public class SessionManagerTest
{
    [Fact]
    public void Play_time_is_recorded_every_minute_and_at_each_pause()
    {
        using var device = TestDevice.Start();
        SessionManager.Init();
        SessionManager.StartSession();

        Play(device, 60);
        // Exactly 60 seconds aren't banked yet. One more second banks all 61, and the duration
        // starts again from zero.
        Assert.Equal(0, device.Player.SessionSeconds);
        Play(device, 1);
        Assert.Equal(61, device.Player.SessionSeconds);
        Play(device, 10);
        Assert.Equal(10, SessionManager.SessionDuration().TotalSeconds, 0.01);
        SessionManager.OnSuspend();
        // The time between suspending and resuming doesn't count: 61 + 10 + 5 gives the 76 seconds
        // expected at the end.
        Play(device, 1000);
        SessionManager.OnResume();
        Play(device, 5);
        SessionManager.OnSuspend();

        Assert.Equal(76, device.Player.SessionSeconds);
    }

    [Fact]
    public void No_session_starts_without_a_player()
    {
        using var app = new GameApp();
        // There is no player in a bare GameApp, so the call has no effect and the 100 seconds that
        // follow aren't counted.
        SessionManager.StartSession();
        app.Advance(100);
        SessionManager.Update();

        Assert.Equal(TimeSpan.Zero, SessionManager.SessionDuration());
    }

    [Fact]
    public void Setting_the_clock_back_adds_no_play_time_and_counting_continues()
    {
        using var device = TestDevice.Start();
        SessionManager.StartSession();
        var start = device.Player.SessionTime;
        // This timer is at the Unix epoch, far in the past, so banking it by mistake would add an
        // enormous number of seconds.
        var presentation = device.Player.ForcedPresentations[1] = new ForcedPresentationState { SessionTimer = Timestamp.FromDateTime(DateTime.UnixEpoch) };

        // The session now seems to have started an hour in the future. Banking must add nothing,
        // rather than a negative time, and restart the session at the current time, so the next 61
        // seconds count in full.
        device.App.Clock.SetUtcNow(start.ToDateTime().AddHours(-1));
        SessionManager.BankSession();

        Assert.Equal((0, 0), (device.Player.SessionSeconds, presentation.SessionSeconds));
        Assert.Equal(TimeSpan.Zero, SessionManager.SessionDuration());
        Assert.Contains("Error Studio.Game.BankSessionTimeCommand: Player session time was in the future", device.Log);
        Play(device, 61);
        Assert.Equal(61, device.Player.SessionSeconds);
    }

    private static void Play(TestDevice device, double seconds)
    {
        device.App.Advance(seconds);
        // The time service has to pick up the new clock reading before SessionManager uses it.
        ServiceLocator.Time.Update();
        SessionManager.Update();
    }
}
