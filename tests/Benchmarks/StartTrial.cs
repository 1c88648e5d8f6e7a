using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Studio.Backend;
using Studio.Engine;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>
/// "start": opens the game in new processes until its home scene stands, beside processes that only open a window, and tells
/// where the time of the load went.
/// </summary>
public static class StartTrial
{
    private const int Rounds = 7;

    /// <summary>
    /// The yardstick's server is empty, the game's holds all services, and home is built beside it: 2,200 more methods are compiled at each
    /// start, which take a third of a second of the processor's time. They are the framework's own generic ones, above all for what is async,
    /// and only a build that carries the whole framework could bring them along compiled. Without that it takes 3.2 to 3.4 times as long.
    /// </summary>
    private const double Goal = 3.5;

    /// <summary>False when the command line asks for something else.</summary>
    public static bool Run(string[] args)
    {
        switch (args)
        {
            case ["start"]:
                Compare();
                return true;
            case ["start", "window"]:
                OpenWindow();
                return true;
            case ["start", "server"]:
                OpenWindowAndServer();
                return true;
            case ["start", "game", var folder]:
                OpenGame(folder);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// The game brings its services along, so it is held against a window beside which an empty web server starts and answers once. That is
    /// what the framework takes by itself: most of it is code that is compiled at each start, whoever calls it.
    /// </summary>
    private static void Compare()
    {
        string folder = Directory.CreateTempSubdirectory("start-").FullName;
        double first = OpenProcess("game", folder);
        var times = new Dictionary<string, List<double>> { ["window"] = [], ["server"] = [], ["game"] = [] };
        for (int i = 0; i < Rounds; i++)
        {
            // In turns, since the machine may have other work.
            times["window"].Add(OpenProcess("window"));
            times["server"].Add(OpenProcess("server"));
            times["game"].Add(OpenProcess("game", folder));
        }

        var (window, server, game) = (Median("window"), Median("server"), Median("game"));
        Console.WriteLine($"A window {window:F0} ms, with a web server {server:F0} ms; the game to its home scene {game:F0} ms: {game / server:F1} x the two, goal {Goal:F1} x{(game > Goal * server ? "   MISSED" : "")}; the very first start {first:F0} ms");
        Directory.Delete(folder, recursive: true);

        double Median(string what) => times[what].Order().ElementAt(Rounds / 2);
    }

    private static double OpenProcess(params string[] what)
    {
        string[] lines = ThisProgram.Run(what.Prepend("start")).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Console.WriteLine(string.Join("  ", lines));
        return double.Parse(lines[^1], CultureInfo.InvariantCulture);
    }

    private static void OpenWindow()
    {
        using var host = new SdlHost(new WindowSettings("Window"));
        using var app = new EngineApp(host);
        app.Frame();
        PrintAge();
    }

    private static void OpenWindowAndServer()
    {
        var answer = Task.Run(async () =>
        {
            await using var server = WebApplication.CreateSlimBuilder(["--Logging:LogLevel:Default=Warning"]).Build();
            server.Urls.Add("http://127.0.0.1:0");
            server.MapGet("/", context => context.Response.WriteAsync("{}"));
            await server.StartAsync();
            using var client = new HttpClient();
            await client.GetStringAsync(server.Urls.Single());
        });
        using var host = new SdlHost(new WindowSettings("Window"));
        using var app = new EngineApp(host);
        app.Frame();
        answer.Wait();
        PrintAge();
    }

    private static void OpenGame(string folder)
    {
        MainGame.Prepare();
        var services = Task.Run(() => BackendApp.Start(Path.Combine(folder, "services")));
        using var host = new SdlHost(new WindowSettings("Zomper"));
        using var engine = new EngineApp(host);
        using var game = new GameApp(engine, folder);
        engine.Layouts.Types.Add(typeof(MainGame).Assembly);
        game.StartServices = async () => game.Settings = game.Settings with { ServiceAddress = (await services).Address };
        game.Log.Appenders += (logger, _, message) =>
        {
            if (message.Contains(" completed after ", StringComparison.Ordinal))
            {
                Console.WriteLine(message.Replace("Studio.Game.", "", StringComparison.Ordinal).Replace("DependencyAction completed after", "", StringComparison.Ordinal));
            }
        };
        MainGame.Open();
        engine.Ticked += () =>
        {
            game.Log.Level = LogLevel.Info;
            if (MainGame.Instance.IsPanicked)
            {
                System.Environment.ExitCode = 1;
                engine.Quit();
            }

            if (ServiceLocator.UI is { HasScreen: true } ui && ui.SceneCanvas.Children.Count > 0)
            {
                engine.Waits.EndOfFrame().ContinueWith(_ => engine.Quit(), TaskScheduler.FromCurrentSynchronizationContext());
            }
        };
        engine.Run();
        PrintAge();
        game.FinishSaving();
        services.Result.DisposeAsync().AsTask().Wait();
    }

    /// <summary>The processor's time since the process began, then the milliseconds on the clock.</summary>
    private static void PrintAge()
    {
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"(processor {process.TotalProcessorTime.TotalMilliseconds:F0} ms, compiled {JitInfo.GetCompiledMethodCount()} methods in {JitInfo.GetCompilationTime().TotalMilliseconds:F0} ms)");
        Console.WriteLine((DateTime.Now - process.StartTime).TotalMilliseconds.ToString("F0", CultureInfo.InvariantCulture));
    }
}
