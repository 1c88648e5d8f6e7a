/*
 * Times what a player waits for, from the start of the process to dialogs, resizing, long lists,
 * the home screen and event prizes. Most benchmarks use an engine that Lobby opens with the
 * lobby's layout, while the last two need a whole game after 60 matches. Where a run creates a
 * dialog or a list, it keeps the object in a local outside the lambda, so that a second action can
 * close it before the next run.
 */
using System.Globalization;
using Studio.Engine;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>Measures how long players wait, with a large window and no GPU.</summary>
public static class WaitingBenchmarks
{
    private const double OneFrame = 1 / 60.0;

    /// <summary>Starts this program again, so that nothing is warmed up.</summary>
    public static void TheStart() => Bench.Within("From process start to the lobby's first frame", () => ThisProgram.Run(nameof(ShowLobby)), 1, 5);

    /// <summary>
    /// Each run opens an app of its own, and the measured action includes disposing of it.
    /// </summary>
    public static void TheFirstPictureOfTheLobby() => Bench.Within("The lobby's first frame, 1080 x 1920", () => Lobby().Dispose(), 0.25, 9);

    public static void ADialogsFirstFrame()
    {
        using var app = Lobby();
        foreach (string name in new[] { "Dialog", "Offer", "List", "Reward" })
        {
            SceneObject? dialog = null;
            Bench.Within($"{name}: its first frame over the lobby", () => dialog = Open(app, name), () => Close(app, dialog!), OneFrame, 15);
            dialog = Open(app, name);
            // Twelve frames of 1/60 s are the 0.2 s that are simulated here, so the goal is to
            // keep up with real time. The second action opens a new dialog, since the old one has
            // already played its animation. Open has run the first frame by then.
            Bench.Within($"{name}: its opening animation of 12 frames", () => app.RunFor(0.2), () =>
            {
                Close(app, dialog);
                dialog = Open(app, name);
            }, 12 * OneFrame, 15);
            Close(app, dialog);
        }
    }

    public static void ANewWindowSize()
    {
        using var app = Lobby();
        var host = (HeadlessHost)app.Host;
        int step = 0;
        Bench.Within("A frame while the window is resized", () =>
        {
            // Counting first makes even the first run change the size. Step 1 gives 1076 x 1913,
            // step 49 gives 884 x 1577, and step 50 returns to 1080 x 1920, so consecutive frames
            // never have the same size.
            step++;
            host.Resize(1080 - step % 50 * 4, 1920 - step % 50 * 7);
            app.Frame();
        }, OneFrame, 45);
    }

    public static void AListOf10000Rows()
    {
        using var app = Lobby();
        int[] items = [.. Enumerable.Range(0, 10_000)];
        SceneObject? root = null;
        Bench.Within("A list of 10,000 rows: its first frame", () =>
        {
            var list = app.Do(() => app.Layouts.Create<RecyclingList>("UI/Widgets/RecyclingList"));
            root = list.SceneObject;
            // The callback is empty, so the time covers the list itself and not the work of
            // filling rows with data.
            app.Do(() => list.Show(items, app.Layouts.Template("UI/Widgets/PlayerRow")!.Transform.SceneObject.GetComponent<Panel>()!, (_, _) => { }));
            app.Frame();
        }, () => Close(app, root!), OneFrame, 15);
    }

    /// <summary>Compares opening the home screen after sixty matches with drawing the same screen when everything on it already exists.</summary>
    public static void HomeWithEverythingOpen()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 60);
        game.Engine.FramesPerDrawing = 1;
        game.Run(2);
        var lobby = game.Find<LobbyScreenView>();
        Bench.Compare("Home screen with all features unlocked", () => Appear(() => lobby.OnShowing(back: true)), "drawing it again", () => Appear(static () => { }), 1.5);

        void Appear(Action prepare)
        {
            game.Do(() =>
            {
                // Both sides of the comparison switch the screen and its boundaries off and on and
                // then run a frame. They differ only in the prepare action, so the ratio shows
                // what OnShowing adds.
                lobby.SceneObject.SetActive(false);
                lobby.SceneObject.SetActive(true);
                foreach (var boundary in lobby.SceneObject.GetComponentsInChildren<PictureBoundary>(true))
                {
                    boundary.Enabled = false;
                    boundary.Enabled = true;
                }

                prepare();
            });
            game.Engine.Frame();
        }
    }

    /// <summary>Measures how long the home screen takes to request the prizes of ended events if each response takes 200 ms.</summary>
    public static void PrizesOfEndedEvents()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 60);
        // Each call has its own EventPrizes, so the second can't profit from the first. Ten
        // requests of 0.2 s would take about 2 s one after another, ten times as long as one, so a
        // ratio below 1.5 is possible only if they overlap.
        double one = Ask(1);
        double ten = Ask(10);
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"{"Loading the prizes of ten ended events",-52} {ten * 1000,7:0} ms   {ten / one,6:F2} x that of one ({one * 1000:0} ms), goal 1.50 x{(ten / one > 1.5 ? "   MISSED" : "")}"));

        double Ask(int count)
        {
            // The array creates the events once, before the clock is read. A lazy sequence would
            // parse them again at each enumeration.
            var ended = game.Do(() => Enumerable.Range(1, count).Select(MakeEvent).ToArray());
            var prizes = new EventPrizes(() => ended, async timed =>
            {
                await GameApp.Current.Waits.Seconds(0.2);
                return new() { Event = timed, Collect = static () => Task.FromResult<IReadOnlyList<Grant>>([]), Shown = new() { EventId = timed.UniqueId } };
            });
            double start = game.Engine.Clock.RealTime;
            var look = game.Do(prizes.Look);
            game.WaitUntil(() => look.IsCompleted && prizes.Count == count);
            return game.Engine.Clock.RealTime - start;
        }
    }

    /// <summary>
    /// Start and end lie far in the past, so the event counts as ended. Each Ruleset is JSON within
    /// a JSON string, hence the escaped quotes.
    /// </summary>
    private static EventInstance MakeEvent(int id) => EventInstance.Parse(
        new()
        {
            ["UniqueId"] = (long)id,
            ["StartsOn"] = 1L,
            ["EndsOn"] = 2L,
            ["TemplateName"] = "ended",
            ["Configuration"] = Json.ReadObject("""
                {"Registration":{"Ruleset":"{\"Actions\":[\"Auto\"]}"},"Scoring":{"Ruleset":"{\"Actions\":[\"Auto\"]}","PrimaryScoreName":"Points"},
                "Presentation":{},"RewardStructure":{},"Scope":{"Global":{"Type":"HighScore"}}}
                """),
        },
        ServiceLocator.Events.Service,
        ServiceLocator.Time) ?? throw new InvalidOperationException("The event can't be read.");

    /// <summary>
    /// TheStart passes this method's name to the new process, whose exit ends the measurement, so
    /// anything added here counts as waiting time.
    /// </summary>
    internal static void ShowLobby() => Lobby().Dispose();

    private static SceneObject Open(EngineApp app, string name)
    {
        var dialog = app.Do(() => app.Layouts.Create("UI/Sample/" + name))!;
        app.Frame();
        // A layout with problems throws, so that a broken dialog isn't timed as if it were
        // complete. The list belongs to the app, so it can also hold problems from earlier
        // layouts.
        return app.Layouts.Problems.Count == 0 ? dialog : throw new InvalidOperationException(string.Join('\n', app.Layouts.Problems));
    }

    private static void Close(EngineApp app, SceneObject dialog)
    {
        dialog.Destroy();
        app.RunFor(0.1);
    }

    private static EngineApp Lobby() => Screens.Open("UI/Lobby/LobbyScreenView");
}
