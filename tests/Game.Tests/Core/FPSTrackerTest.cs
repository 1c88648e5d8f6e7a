/*
 * Runs the engine without a screen and checks that FPSTracker leaves idle time out of its figures.
 * The local function Run produces frames until the engine's clock has moved on by the given
 * seconds, either idle or with constant pointer movement.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public class FPSTrackerTest
{
    [Fact]
    public void Idle_time_is_excluded_from_the_average_frame_rate()
    {
        var host = new HeadlessHost(108, 192);
        using var engine = new EngineApp(host);
        using var game = new GameApp(engine);
        var tracker = new FPSTracker();

        Run(45, isMoving: false);
        Run(10, isMoving: true);
        // Only 55 seconds have passed, so there is no full minute to report yet.
        Assert.Null(tracker.MinuteFPSAverage);
        Run(10, isMoving: false);
        // With the idle frames included, the minute would average about 31: 50 seconds at 25
        // frames and 10 seconds at 60.
        Assert.Equal(60, tracker.MinuteFPSAverage ?? 0, 3f);
        Assert.InRange(tracker.MinuteFPSMin ?? 0, 40, 61);

        void Run(double seconds, bool isMoving)
        {
            for (double end = engine.Clock.RealTime + seconds; engine.Clock.RealTime < end;)
            {
                if (isMoving)
                {
                    // An input event before each frame keeps the engine from resting.
                    host.Post(new HostEvent(HostEventKind.PointerMove));
                }

                // While idle, the engine only checks for work 25 times a second.
                engine.Frame(engine.IsResting ? 0.04 : 1 / 60.0);
                game.Do(tracker.Update);
            }
        }
    }
}
