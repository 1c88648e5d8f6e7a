using System.Diagnostics;
using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Studio.Backend;
using Studio.Game;

namespace Studio.Desktop;

/// <summary>Makes sure that only one game uses a data folder. Starting a second one brings the first to the front.</summary>
internal sealed partial class OneInstance : IDisposable
{
    /// <summary>How long to wait for a closed game that is still saving.</summary>
    private static readonly TimeSpan _longestEnd = TimeSpan.FromSeconds(15);

    private const int AnyProcess = -1;
    private const string Prefix = "zomper-";
    private const string Suffix = ".game";

    /// <summary>Maximum number of pipes to try. Games that were killed leave their pipes behind, and each attempt takes a moment.</summary>
    private const int MostCalled = 8;

    /// <summary>
    /// The folder that contains the open pipes. On systems other than Windows this is the folder for temporary files, or /tmp if its path is too long
    /// for a socket address.
    /// </summary>
    private static readonly string _pipes = OperatingSystem.IsWindows() ? @"\\.\pipe\" : Encoding.UTF8.GetByteCount(Path.GetTempPath()) <= 64 ? Path.GetTempPath() : "/tmp/";

    private readonly FileStream? _lock;
    private readonly CancellationTokenSource _end = new();
    private readonly TaskCompletionSource<Action<string>> _answer = new();

    private OneInstance(FileStream? file, string name)
    {
        _lock = file;
        _ = Listen(name);
    }

    /// <summary>Returns null if the game is already running. It is then brought to the front and gets the link.</summary>
    /// <exception cref="AlreadyOpenException">Another game uses the folder and doesn't respond.</exception>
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
                    // The folder can't be written. The game can still be played.
                    return new OneInstance(null, name);
                }

                // Two games would overwrite each other's saves, so don't start a second one.
                if (watch.Elapsed > _longestEnd)
                {
                    throw new AlreadyOpenException();
                }
            }
        }
    }

    /// <summary>
    /// Sends a link to the running game that was started last, whatever its folder and server are. Returns false if none is running.
    /// </summary>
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
    /// Sets the callback for further starts of the game. It gets their link, or an empty text, and may be called on any thread. Earlier calls are
    /// delivered now.
    /// </summary>
    public void Answer(Action<string> answer) => _answer.SetResult(answer);

    /// <summary>Called when the game ends, because the next start must then open a new game.</summary>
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
                // Windows allows only the program that the player has just started to bring another window to the front.
                AllowFront(AnyProcess);
            }

            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception)
        {
            // Whatever went wrong with the pipe, the other game didn't get the link.
            return false;
        }
    }

    [LibraryImport("user32.dll", EntryPoint = "AllowSetForegroundWindow")]
    private static partial int AllowFront(int process);

    /// <summary>Returns the real path of a folder, with all symbolic links resolved.</summary>
    private static string FindPlace(string folder)
    {
        folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        if (Path.GetDirectoryName(folder) is not { } parent)
        {
            return folder;
        }

        // The folder doesn't exist before the first start of the game.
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
                // Other starts can't reach this game then, but it can still be played.
                return;
            }
        }
    }
}
