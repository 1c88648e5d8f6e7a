using System.Diagnostics;
using System.Globalization;
using System.Runtime;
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
            case ["start", "game", var folder]:
                OpenGame(folder);
                return true;
            default:
                return false;
        }
    }

    private static void Compare()
    {
        string folder = Directory.CreateTempSubdirectory("start-").FullName;
        double first = OpenProcess("game", folder)[0];
        var games = Enumerable.Range(0, Rounds).Select(_ => OpenProcess("game", folder)).OrderBy(times => times[0]).ToList();
        var windows = Enumerable.Range(0, Rounds).Select(_ => OpenProcess("window")[0]).Order().ToList();
        double window = windows[Rounds / 2];
        double game = games[Rounds / 2][0];
        Console.WriteLine($"A window alone {window:F0} ms, the game to its home scene {game:F0} ms: {game / window:F1} x, goal 3 x; the very first start {first:F0} ms");
        Directory.Delete(folder, recursive: true);
    }

    private static double[] OpenProcess(params string[] what)
    {
        var info = new ProcessStartInfo(System.Environment.ProcessPath!) { RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(info.FileName) == "dotnet")
        {
            info.ArgumentList.Add(typeof(StartTrial).Assembly.Location);
        }

        info.ArgumentList.Add("start");
        foreach (string word in what)
        {
            info.ArgumentList.Add(word);
        }

        using var process = Process.Start(info)!;
        string[] lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        process.WaitForExit();
        Console.WriteLine(string.Join("  ", lines));

        return [double.Parse(lines[^1], CultureInfo.InvariantCulture)];
    }

    private static void OpenWindow()
    {
        using var host = new SdlHost(new WindowSettings("Window"));
        using var app = new EngineApp(host);
        app.Frame();
        PrintAge();
    }

    private static void OpenGame(string folder)
    {
        LayoutTypes.Prepare(typeof(MainGame).Assembly);
        var services = Task.Run(() => BackendApp.Start(Path.Combine(folder, "services")));
        using var host = new SdlHost(new WindowSettings("Zomper"));
        using var engine = new EngineApp(host);
        using var game = new GameApp(engine, folder);
        engine.Layouts.Types.Add(typeof(MainGame).Assembly);
        game.ServicesStarted = services.ContinueWith(s => game.Settings = game.Settings with { ServiceAddress = s.Result.Address }, TaskScheduler.Default);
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
            if (ServiceLocator.UI is { } ui && ui.SceneCanvas.Children.Count > 0)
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
