using Studio.Engine;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>Opens screens of the game and the gallery on a display in memory, without a running game.</summary>
internal static class Screens
{
    public static EngineApp Open(string layout, int width = 1080, int height = 1920)
    {
        var app = new EngineApp(new HeadlessHost(width, height));
        app.Layouts.Types.Add(typeof(MainGame).Assembly);
        app.Layouts.Types.Add(typeof(Gallery.SampleDialog).Assembly);
        app.Do(() => app.Layouts.Create(layout));
        app.Frame();
        return app;
    }
}
