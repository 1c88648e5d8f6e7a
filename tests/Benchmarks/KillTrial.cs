using System.Diagnostics;
using System.Globalization;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>
/// Kills a process that saves without a pause, many times over, with a clock that jumps, a cloud that is away, and saves that are cut
/// or zeroed in between. What was once told as saved must be there at each next start.
/// </summary>
public static class KillTrial
{
    private const long PlayerId = 4711;
    private const string PlayWord = "--play";

    /// <summary>Runs the trial, or the process that gets killed in it. False when the words on the command line ask for neither.</summary>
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
            // What only the device holds can't outlive damage to the device.
            bool isCloudUp = i % 4 != 1;
            var (start, last) = PlayAndKill(root, isCloudUp, random);
            if (start < saved)
            {
                lost++;
                Console.WriteLine($"Start {i}: level {start}, but {saved} was saved");
            }

            saved = Math.Max(last, start);
            if (i % 4 > 1)
            {
                Damage(Path.Combine(root, "SaveData-11", $"{PlayerId}.bytes"), isCut: i % 4 == 2);
            }
        }

        Console.WriteLine($"{kills} kills, level {saved} reached, {lost} starts with lost progress");
        Directory.Delete(root, recursive: true);
        System.Environment.ExitCode = lost == 0 && saved > 0 ? 0 : 1;
        return true;
    }

    private static (int Start, int Last) PlayAndKill(string root, bool isCloudUp, Random random)
    {
        string[] words = [typeof(KillTrial).Assembly.Location, PlayWord, root, isCloudUp ? "up" : "down", $"{random.Next(-2, 3)}"];
        using var process = Process.Start(new ProcessStartInfo(System.Environment.ProcessPath!, words) { RedirectStandardOutput = true })!;
        int start = ReadLevel(process) ?? throw new InvalidOperationException("The game did not start");
        int wait = random.Next(1, 100);
        _ = Task.Run(() =>
        {
            Thread.Sleep(wait);
            process.Kill();
        });
        int last = start;
        while (ReadLevel(process) is { } level)
        {
            last = level;
        }

        process.WaitForExit();
        return (start, last);
    }

    /// <summary>A line ends with a dot, so that half a number counts for nothing.</summary>
    private static int? ReadLevel(Process process) =>
        process.StandardOutput.ReadLine() is [.. var level, '.'] ? int.Parse(level, CultureInfo.InvariantCulture) : null;

    private static void Damage(string path, bool isCut)
    {
        byte[] bytes = File.ReadAllBytes(path);
        File.WriteAllBytes(path, isCut ? bytes[..(bytes.Length / 2)] : new byte[bytes.Length]);
    }

    private static async Task Play(string folder, bool isCloudUp, int days)
    {
        using var app = new GameApp(null, folder);
        app.Clock.SetUtcNow(DateTimeOffset.UtcNow.AddDays(days));
        Studio.Game.Environment.Load("version=1.0.0");
        ServiceLocator.Bootstrap();
        var content = new ContentSet();
        content.GenerateIndex();
        ServiceLocator.GlobalEntityTemplateManager.InitFromContentLibrary(content);
        var cloud = new FileCloud(Path.Combine(folder, "cloud"), Read(Path.Combine(folder, "cloud"))) { IsUp = isCloudUp };
        var simulation = (LocalSimulationManager)ServiceLocator.SimulationManager;
        GameState.Player = (await simulation.Init(PlayerId, "1.0.0", cloud)).PlayerState!;
        for (int level = GameState.Player.GetFlag("level", 0); ; level++)
        {
            await SetFlagCommand.Create("level", level).Enqueue();
            simulation.ForceSave();
            await simulation.RemoteSave;
            Console.WriteLine($"{level}.");
        }
    }

    private static Dictionary<string, byte[]> Read(string folder) =>
        Directory.CreateDirectory(folder).GetFiles().Where(file => file.Extension.Length == 0).ToDictionary(file => file.Name, file => File.ReadAllBytes(file.FullName));

    /// <summary>The cloud as a folder that outlives the process.</summary>
    private sealed class FileCloud(string folder, Dictionary<string, byte[]> blobs) : MemorySaveStateManager(blobs, "1.0.0", ServiceLocator.Time)
    {
        private readonly Dictionary<string, byte[]> _blobs = blobs;

        public bool IsUp { get; init; }

        public override async Task<bool> Save(string blobName, byte[] payload)
        {
            if (!IsUp)
            {
                return false;
            }

            await base.Save(blobName, payload);
            GameFile.WriteWhole(Path.Combine(folder, blobName), _blobs[blobName]);
            return true;
        }
    }
}
