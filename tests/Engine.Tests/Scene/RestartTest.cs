using System.Numerics;

namespace Studio.Engine.Tests;

public class RestartTest
{
    [Fact]
    public void A_restart_ends_all_but_what_is_marked()
    {
        using var app = new EngineApp(new HeadlessHost());
        var kept = new SceneObject("kept") { OutlivesRestart = true };
        var gone = new SceneObject("gone");
        var tween = gone.Transform.MoveTo(new Vector2(100, 0), 1);
        bool completed = false;
        tween.OnComplete(() => completed = true);
        app.Scene.Clear();
        Assert.Equal([kept], app.Scene.Roots);
        Assert.True(gone == null && tween.Ended.IsCompletedSuccessfully && !completed);
    }
}
