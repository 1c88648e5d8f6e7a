using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Studio.Game;

// This file is also compiled into the services, which read their own files in the same way.
partial class GameFile
{
    /// <summary>How long to retry while a virus scanner or a copy program locks the file.</summary>
    private const double SecondsOfPatience = 3;

    /// <summary>
    /// Returns null only if the file doesn't exist. Retries while another program locks it; if that lasts too long, throws an exception that names
    /// the file and the reason. Callers that need the file must then stop, and neither treat it as missing nor overwrite it.
    /// </summary>
    /// <param name="seconds">How long to retry while the file is locked. Blocks the caller.</param>
    /// <exception cref="IOException">The file can't be read now.</exception>
    /// <exception cref="UnauthorizedAccessException">Access to the file is denied.</exception>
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

    /// <summary>Reads a text file in the same way as <see cref="Read"/>.</summary>
    public static string? ReadText(string path) => Read(path) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>Renames a file with invalid content. The new name is unique, so the file is never overwritten.</summary>
    /// <param name="path">The file. The reason, and a number if needed, are appended to its name.</param>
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

    /// <summary>Moves a file, and replaces an existing one.</summary>
    public static void Move(string from, string to) => WhenFree(
        () =>
        {
            File.Move(from, to, overwrite: true);
            return true;
        },
        seconds: 1);

    /// <summary>Returns true if another program has locked the file. Checks the error codes of Windows, Linux and macOS.</summary>
    public static bool IsHeld(Exception error) => error is IOException { HResult: unchecked((int)0x80070020) or unchecked((int)0x80070021) or 11 or 35 };

    /// <summary>Runs a file operation, and retries it while another program locks the file.</summary>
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
                // The file is free soon. Windows denies all access to a file while it is being scanned.
            }
        }
    }
}
