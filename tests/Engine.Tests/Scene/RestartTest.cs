/*
 * Checks that Scene.Clear destroys the objects, cancels tweens and ordinary waits at once, and
 * spares waits made through Waits.Lasting. The clearing is checked without running another frame.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public class RestartTest
{
    [Fact]
    public void Clearing_the_scene_destroys_all_objects_and_cancels_tweens_and_pending_waits()
    {
        using var app = new EngineApp(new HeadlessHost());
        var gone = new SceneObject("gone");
        var tween = gone.Transform.MoveTo(new Vector2(100, 0), 1);
        bool completed = false;
        tween.OnComplete(() => completed = true);
        bool isFreed = false;
        var slow = new TaskCompletionSource();
        // Work runs up to its first wait right here, so it is inside the try block when the scene
        // is cleared.
        Task[] waits = [tween.Ended, Work(), app.Waits.NextFrame(), app.Waits.EndOfFrame(), app.Waits.AtMost(5, slow.Task)];
        var lasting = app.Waits.Lasting.Seconds(1);
        app.Scene.Clear();
        Assert.Empty(app.Scene.Roots);
        Assert.True(gone == null && !completed && isFreed);
        Assert.All(waits, wait => Assert.True(wait.IsCanceled));
        app.RunFor(1.1);
        Assert.True(lasting.IsCompletedSuccessfully);

        async Task Work()
        {
            try
            {
                await app.Waits.Seconds(1);
            }
            finally
            {
                // This is true only if the wait is cancelled while the object still exists, so
                // cleanup code can still use it.
                isFreed = gone.Exists();
                // A wait begun during the clearing must be cancelled as well, or Work would stay
                // unfinished.
                await app.Waits.Seconds(1);
            }
        }
    }
}
