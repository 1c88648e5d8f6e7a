/*
 * Measures the bracket of the play-offs on an engine without a window, once while it opens and
 * once while results pop up. Both benchmarks start from Open, which plays the same scene up to a
 * finished bracket and returns the engine, the game and the view. The caller owns the engine and
 * the game, and disposes the game first.
 */
using Studio.Engine;
using Studio.Gallery;
using Studio.Game;

namespace Studio.Benchmarks;

public static class PlayOffsBenchmarks
{
    /// <summary>Number of frames in which a score pops up.</summary>
    private const int FramesPerScore = 18;

    public static void OpeningTheBracket()
    {
        using var app = Open(out var game, out var view);
        // Collected once, so that the comparison only pays for switching the nodes and not for
        // finding them.
        var nodes = view.BracketNodes.ConvertAll(node => node.SceneObject);
        Bench.Compare("Opening the bracket of the play-offs", () =>
        {
            game.Game.Do(() => view.OnShowing(back: false));
            app.Frame();
        }, "drawing its finished matches", () =>
        {
            nodes.ForEach(node => node.SetActive(false));
            nodes.ForEach(node => node.SetActive(true));
            app.Frame();
        }, 1.5, 201);
        game.Dispose();
    }

    public static void EightResultsAppear()
    {
        using var app = Open(out var game, out var view);
        using var other = Open(out var otherGame, out var otherView);
        var entrants = view.BracketNodes.Take(8).Select(node => node.Entrants[0]).ToList();
        // Puts a photograph in the place of each of the same eight scores, with an endless tween
        // of its scale. The photograph is taken before the score is hidden, and the scale is set
        // to zero only after size and position have been copied.
        otherGame.Game.Do(() =>
        {
            foreach (var score in otherView.BracketNodes.Take(8).Select(node => node.Entrants[0].ScoreContainer))
            {
                var picture = new SceneObject("Picture");
                picture.SetParent(score.Parent);
                picture.Transform.SetSize(score.Transform.Size);
                picture.Transform.Position = score.Transform.Position;
                picture.AddComponent(new Picture { Sprite = Sprite.Photograph(score.Name, score, (int)score.Transform.Width / 2, (int)score.Transform.Height / 2) });
                score.SetActive(false);
                picture.Transform.LocalScale = default;
                picture.Transform.ScaleTo(1, 0.3f).Loop();
            }
        });
        int frame = 0;
        Bench.Compare("Eight results appear: one frame", () =>
        {
            // True for frames 0, 18, 36 and so on, so a new pop starts each time the number of
            // frames for one has passed.
            if (frame++ % FramesPerScore == 0)
            {
                game.Game.Do(() => entrants.ForEach(entrant => entrant.PopScore(5250).WrapErrors()));
            }

            app.Frame();
        }, "the same as pictures", () => other.Frame(), 1.2, 301);
        game.Dispose();
        otherGame.Dispose();
    }

    private static EngineApp Open(out SampleGame game, out PlayOffsBracketView view)
    {
        var app = new EngineApp(new HeadlessHost(540, 960));
        app.Layouts.Types.Add(typeof(MainGame).Assembly);
        game = new SampleGame(app);
        game.Game.Do(() => PlayOffsScenes.LostTheFinal().WrapErrors());
        // Gives the scene, which was started without waiting for it, time to build the view.
        // Single in the next line throws if there isn't exactly one.
        game.Game.Advance(6);
        view = game.Game.Do(() => ServiceLocator.UI.SceneCanvas.GetComponentsInChildren<PlayOffsBracketView>().Single());
        return app;
    }
}
