using System.Diagnostics;
using System.Globalization;
using Studio.Backend;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>
/// Repeatedly kills a game that saves all the time, together with the services in its process, sometimes while they start. In between, the clock
/// jumps, the cloud rejects saves, and files are truncated or zeroed. Everything that was reported as saved must still be there at the next start,
/// for the same player.
/// </summary>
public static class KillTrial
{
    private const string PlayWord = "--play";
    private const string Version = "1.0.000";

    /// <summary>Runs the trial, or the process that it kills. Returns false if the arguments ask for neither.</summary>
    public static async Task<bool> Run(string[] args)
    {
        if (args is [PlayWord, string folder, string cloud, string days])
        {
            await Play(folder, cloud == "up", int.Parse(days, CultureInfo.InvariantCulture));
            return true;
        }

        if (args is not ["kills", .. var count])
        {
            return false;
        }

        int kills = count is [string number] ? int.Parse(number, CultureInfo.InvariantCulture) : 200;
        string root = Directory.CreateTempSubdirectory("zomper-kills-").FullName;
        var random = new Random(1);
        int saved = 0, lost = 0;
        for (int i = 0; i < kills; i++)
        {
            bool isCloudUp = i % 4 != 1;
            bool isKilledEarly = i % 5 == 4;
            var (start, last) = PlayAndKill(root, isCloudUp, isKilledEarly, random);
            if (start < saved)
            {
                lost++;
                Console.WriteLine($"Start {i}: level {start}, but {saved} was saved");
            }

            saved = Math.Max(saved, last);

            // Progress that is only stored on the device can't survive damage to its files, so they are only damaged after a save to the cloud.
            if (i % 4 > 1 && !isKilledEarly)
            {
                Damage(Directory.EnumerateFiles(root, "*.bytes", SearchOption.AllDirectories), isCut: i % 4 == 2);
                Damage(Directory.EnumerateFiles(root, "__identity.bin"), isCut: i % 4 == 2);
            }
        }

        Console.WriteLine($"Killed {kills} times, reached level {saved}, lost progress in {lost} starts");
        Directory.Delete(root, recursive: true);
        System.Environment.ExitCode = lost == 0 && saved > 0 ? 0 : 1;
        return true;
    }

    /// <summary>Returns the levels that the game started with and reached. The game may be killed before it has started.</summary>
    private static (int Start, int Last) PlayAndKill(string root, bool isCloudUp, bool isKilledEarly, Random random)
    {
        string[] words = [PlayWord, root, isCloudUp ? "up" : "down", $"{random.Next(-2, 3)}"];
        using var process = Process.Start(ThisProgram.With(words))!;
        int? start = isKilledEarly ? int.MaxValue : ReadLevel(process) ?? throw new InvalidOperationException("The game did not start");
        int wait = random.Next(1, isKilledEarly ? 1500 : 100);
        var kill = Task.Run(() =>
        {
            Thread.Sleep(wait);
            process.Kill();
        });
        int last = isKilledEarly ? 0 : start.Value;
        while (ReadLevel(process) is { } level)
        {
            last = level;
        }

        kill.Wait();
        process.WaitForExit();
        return (start.Value, last);
    }

    /// <summary>Each line ends with a dot, so that a truncated number isn't counted.</summary>
    private static int? ReadLevel(Process process) =>
        process.StandardOutput.ReadLine() is [.. var level, '.'] ? int.Parse(level, CultureInfo.InvariantCulture) : null;

    private static void Damage(IEnumerable<string> paths, bool isCut)
    {
        foreach (string path in paths)
        {
            byte[] bytes = File.ReadAllBytes(path);
            File.WriteAllBytes(path, isCut ? bytes[..(bytes.Length / 2)] : new byte[bytes.Length]);
        }
    }

    private static async Task Play(string folder, bool isCloudUp, int days)
    {
        await using var services = await BackendApp.Start(Path.Combine(folder, "services"));
        using var app = new GameApp(null, folder);
        app.Settings = app.Settings with { ServiceAddress = services.Address };
        app.Clock.SetUtcNow(DateTimeOffset.UtcNow.AddDays(days));
        Studio.Game.Environment.Load("version=" + Version);
        ServiceLocator.Requests = new HttpRequestManager(app.Web);
        var content = new ContentSet();
        content.GenerateIndex();
        ServiceLocator.GlobalEntityTemplateManager.InitFromContentLibrary(content);
        var accounts = ServiceLocator.UserAccountManager;
        accounts.Init("{}", Version, GameConstants.AppId);
        var player = (await accounts.Identify(GameConstants.AppId, autoCreateAnonAccount: true)).ActiveGameAccount!;
        var storage = new StorageManager();
        await storage.Init(player.AppId, accounts.GameSessionToken, accounts.UserSessionToken, Version, "device", useStorageSession: true);
        await storage.InitializeSaveStateManager(ServiceLocator.Time, Studio.Game.Environment.Current.SaveStateBlobNames);
        var simulation = (LocalSimulationManager)ServiceLocator.SimulationManager;
        GameState.Player = (await simulation.Init(player.GameAccountId, Version, new Cloud(storage.SaveStateManager!, isCloudUp))).PlayerState!;
        for (int level = GameState.Player.GetFlag("level", 0); ; level++)
        {
            await SetFlagCommand.Create("level", level).Enqueue();
            simulation.ForceSave();
            var saved = simulation.WaitUntilSaved();
            app.Advance(0);
            await saved;
            await simulation.RemoteSave;
            Console.WriteLine($"{level}.");
        }
    }

    /// <summary>The services' cloud saves, which can be made to reject every save.</summary>
    private sealed class Cloud(SaveStateManager saves, bool isUp) : ISaveStateManager
    {
        public ITimeProvider TimeProvider => saves.TimeProvider;

        public Task<bool?> ValidateSession() => saves.ValidateSession();

        public Task<SaveStateFetchResult> Fetch(string blobName) => saves.Fetch(blobName);

        public async Task<bool> Save(string blobName, byte[] payload) => isUp && await saves.Save(blobName, payload);

        public async Task<bool> Archive(string blobName, byte[] payload) => isUp && await saves.Archive(blobName, payload);
    }
}
