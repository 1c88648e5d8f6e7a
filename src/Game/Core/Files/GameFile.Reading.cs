using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Studio.Game;

// The services read their own files in the same way: this file is built into them, too.
partial class GameFile
{
    /// <summary>How long a virus scanner or a copy program may hold a file.</summary>
    private const double SecondsOfPatience = 3;

    /// <summary>
    /// Gives null for a file that isn't there, and for nothing else: one that another program holds is asked for again. When it stays so, the
    /// exception names the file and the reason, and whoever needs the file stops. It must not be taken for lost, nor be written over.
    /// </summary>
    /// <param name="path">The file.</param>
    /// <param name="seconds">How long it may be held. The caller waits so long.</param>
    /// <exception cref="IOException">It can't be read now.</exception>
    /// <exception cref="UnauthorizedAccessException">It must not be read.</exception>
    public static byte[]? Read(string path, double seconds = SecondsOfPatience)
    {
        try
        {
            return WhenFree(() => File.ReadAllBytes(path), seconds);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Reads a text as <see cref="Read"/> reads bytes.</summary>
    public static string? ReadText(string path) => Read(path) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>Moves away a file whose content makes no sense. It gets a name of its own, so that nothing ever overwrites it.</summary>
    /// <param name="path">The file; what lies beside it has the same name, the reason and a number.</param>
    public static void SetAside(string path, string reason = "damaged")
    {
        string place = $"{path}.{reason}";
        for (int number = 2; File.Exists(place); number++)
        {
            place = string.Create(CultureInfo.InvariantCulture, $"{path}.{reason}-{number}");
        }

        WhenFree(() =>
        {
            File.Move(path, place);
            return true;
        });
    }

    public static void Delete(string path) => WhenFree(
        () =>
        {
            File.Delete(path);
            return true;
        },
        seconds: 1);

    /// <summary>Replaces what is there.</summary>
    public static void Move(string from, string to) => WhenFree(
        () =>
        {
            File.Move(from, to, overwrite: true);
            return true;
        },
        seconds: 1);

    /// <summary>Whether another program has a file open, by the codes of Windows, Linux and macOS.</summary>
    public static bool IsHeld(Exception error) => error is IOException { HResult: unchecked((int)0x80070020) or unchecked((int)0x80070021) or 11 or 35 };

    /// <summary>Does some work with files again and again while another program holds them.</summary>
    private static T WhenFree<T>(Func<T> work, double seconds = SecondsOfPatience)
    {
        for (long start = Stopwatch.GetTimestamp(); ; Thread.Sleep(50))
        {
            try
            {
                return work();
            }
            catch (Exception e) when (
                (IsHeld(e) || (e is UnauthorizedAccessException && OperatingSystem.IsWindows())) && Stopwatch.GetElapsedTime(start).TotalSeconds < seconds)
            {
                // Soon it is free. Windows refuses all to a file that is just being scanned.
            }
        }
    }
}
