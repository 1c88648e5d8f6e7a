/*
 * Compares showing a duel journey through OnShowing with merely switching its Journey object off
 * and on. Both actions use the same view in a headless app and end with a frame, so that the
 * resulting work is included.
 */
using Studio.Engine;
using Studio.Gallery;
using Studio.Game;

namespace Studio.Benchmarks;

public static class JourneyBenchmarks
{
    public static void OpeningTheWayToTheBoss()
    {
        using var app = new EngineApp(new HeadlessHost(540, 960));
        app.Layouts.Types.Add(typeof(MainGame).Assembly);
        using var game = new SampleGame(app);
        game.Game.Do(() => DuelJourneyScenes.Middle().WrapErrors());
        // Gives the scene time to appear, as Single throws without exactly one view.
        game.Game.Advance(6);
        var view = game.Game.Do(() => ServiceLocator.UI.SceneCanvas.GetComponentsInChildren<DuelJourneyView>().Single());
        Bench.Compare("Opening the path to a boss", () =>
        {
            game.Game.Do(() => view.OnShowing(back: false));
            app.Frame();
        }, "drawing its contents", () =>
        {
            view.Journey.SetActive(false);
            view.Journey.SetActive(true);
            app.Frame();
        }, 1.5, 201);
    }
}
