using System.Diagnostics;
using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Studio.Backend;
using Studio.Game;

namespace Studio.Desktop;

/// <summary>Lets one game at a time use a data folder. A second one calls the first to the front.</summary>
internal sealed partial class OneInstance : IDisposable
{
    /// <summary>A game that has been closed may still be saving.</summary>
    private static readonly TimeSpan _longestEnd = TimeSpan.FromSeconds(15);

    private const int AnyProcess = -1;
    private const string Prefix = "zomper-";
    private const string Suffix = ".game";

    /// <summary>Games that were killed leave their pipes, and each costs a moment.</summary>
    private const int MostCalled = 8;

    /// <summary>The folder of open pipes; on systems other than Windows, the temporary files, unless their path is too long for the address of a socket.</summary>
    private static readonly string _pipes = OperatingSystem.IsWindows() ? @"\\.\pipe\" : Encoding.UTF8.GetByteCount(Path.GetTempPath()) <= 64 ? Path.GetTempPath() : "/tmp/";

    private readonly FileStream? _lock;
    private readonly CancellationTokenSource _end = new();
    private readonly TaskCompletionSource<Action<string>> _answer = new();

    private OneInstance(FileStream? file, string name)
    {
        _lock = file;
        _ = Listen(name);
    }

    /// <summary>Null when the game runs already; it has then been called to the front and given the link.</summary>
    /// <exception cref="AlreadyOpenException">Another game holds the folder and can't be called.</exception>
    public static OneInstance? Take(string folder, string link)
    {
        string name = Prefix + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(FindPlace(folder))))[..16] + Suffix;
        name = OperatingSystem.IsWindows() ? name : Path.Combine(_pipes, name);
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(50))
        {
            try
            {
                DataFolder.Create(folder);
                return new OneInstance(new FileStream(Path.Combine(folder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None), name);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                if (Call(name, link))
                {
                    return null;
                }

                if (!GameFile.IsHeld(e))
                {
                    // Nobody can write here; the game still plays.
                    return new OneInstance(null, name);
                }

                // Two games would overwrite each other's saves.
                if (watch.Elapsed > _longestEnd)
                {
                    throw new AlreadyOpenException();
                }
            }
        }
    }

    /// <summary>Gives a link to a running game, whatever its folder and server are: the one that was started last. False when none runs.</summary>
    public static bool CallAny(string link)
    {
        try
        {
            var pipes = new DirectoryInfo(_pipes).EnumerateFiles(Prefix + "*" + Suffix).ToList();
            return pipes.OrderByDescending(pipe => OperatingSystem.IsWindows() ? default : pipe.LastWriteTimeUtc).Take(MostCalled)
                .Any(pipe => Call(OperatingSystem.IsWindows() ? pipe.Name : pipe.FullName, link));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>
    /// Says what to do when another start of the game wants to see this one, and gives its link or an empty text. It may come on any thread;
    /// whoever called before comes now.
    /// </summary>
    public void Answer(Action<string> answer) => _answer.SetResult(answer);

    /// <summary>The game ends: who starts it now wants a new one.</summary>
    public void StopListening() => _end.Cancel();

    public void Dispose()
    {
        StopListening();
        _lock?.Dispose();
    }

    private static bool Call(string name, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.Out, PipeOptions.CurrentUserOnly);
            pipe.Connect(300);
            if (OperatingSystem.IsWindows())
            {
                // Windows lets only the program that the player has just started pass on the front.
                AllowFront(AnyProcess);
            }

            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception)
        {
            // Whatever is wrong with the pipe, nobody was called.
            return false;
        }
    }

    [LibraryImport("user32.dll", EntryPoint = "AllowSetForegroundWindow")]
    private static partial int AllowFront(int process);

    /// <summary>The same folder has one place, by whatever links it is reached.</summary>
    private static string FindPlace(string folder)
    {
        folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        if (Path.GetDirectoryName(folder) is not { } parent)
        {
            return folder;
        }

        // Before the first start of the game there is no folder yet.
        var place = new DirectoryInfo(Path.Combine(FindPlace(parent), Path.GetFileName(folder)));
        return place.Exists && place.ResolveLinkTarget(returnFinalTarget: true) is { } target ? FindPlace(target.FullName) : place.FullName;
    }

    private async Task Tell(string link) => (await _answer.Task.ConfigureAwait(false))(link);

    private async Task Listen(string name)
    {
        while (!_end.IsCancellationRequested)
        {
            try
            {
                using var pipe = new NamedPipeServerStream(name, PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous);
                await pipe.WaitForConnectionAsync(_end.Token).ConfigureAwait(false);
                using var reader = new StreamReader(pipe, Encoding.UTF8);
                _ = Tell(await reader.ReadToEndAsync(_end.Token).ConfigureAwait(false));
            }
            catch (OperationCanceledException)
            {
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
            {
                // Nobody can call this game then; it plays all the same.
                return;
            }
        }
    }
}
