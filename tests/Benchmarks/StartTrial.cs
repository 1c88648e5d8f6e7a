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
/// "start": opens the game in new processes until its home screen is shown, compares them with processes that only open a window, and prints where
/// the loading time was spent.
/// </summary>
public static class StartTrial
{
    private const int Rounds = 7;

    /// <summary>
    /// The yardstick's server is empty, while the game's contains all services, and the home screen is built at the same time. So 2,200 more methods
    /// are compiled at each start, which takes a third of a second of processor time. Most are generic methods of the framework, mainly for async
    /// code, and only a build that includes the whole framework could contain them precompiled. Without such a build, the game takes 3.2 to 3.4 times
    /// as long as the yardstick.
    /// </summary>
    private const double Goal = 3.5;

    /// <summary>Returns false if the arguments ask for another command.</summary>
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
    /// The game includes its services, so the yardstick is a window together with an empty web server that starts and answers one request. This is
    /// the time that the framework needs in any case, most of it for compiling code at each start.
    /// </summary>
    private static void Compare()
    {
        string folder = Directory.CreateTempSubdirectory("start-").FullName;
        double first = OpenProcess("game", folder);
        var times = new Dictionary<string, List<double>> { ["window"] = [], ["server"] = [], ["game"] = [] };
        for (int i = 0; i < Rounds; i++)
        {
            // Alternate between them, since the machine may be busy with other work.
            times["window"].Add(OpenProcess("window"));
            times["server"].Add(OpenProcess("server"));
            times["game"].Add(OpenProcess("game", folder));
        }

        var (window, server, game) = (Median("window"), Median("server"), Median("game"));
        Console.WriteLine($"Opening a window: {window:F0} ms, with a web server {server:F0} ms. Starting the game up to the home scene: {game:F0} ms, {game / server:F1} x window and server, goal {Goal:F1} x{(game > Goal * server ? "   MISSED" : "")}. Very first start: {first:F0} ms");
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

    /// <summary>Prints the processor time since the process started, then the elapsed milliseconds.</summary>
    private static void PrintAge()
    {
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"(processor {process.TotalProcessorTime.TotalMilliseconds:F0} ms, compiled {JitInfo.GetCompiledMethodCount()} methods in {JitInfo.GetCompilationTime().TotalMilliseconds:F0} ms)");
        Console.WriteLine((DateTime.Now - process.StartTime).TotalMilliseconds.ToString("F0", CultureInfo.InvariantCulture));
    }
}
