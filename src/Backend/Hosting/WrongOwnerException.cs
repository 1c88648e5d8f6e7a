using System.ComponentModel;
using System.Diagnostics;

namespace Studio.Backend;

/// <summary>
/// Thrown if the services' user can't write to the data folder or one of its files. The message is for the host: it names the owner and the command
/// that fixes the problem.
/// </summary>
public sealed class WrongOwnerException(string path) : Exception(Describe(path))
{
    private static string Describe(string path)
    {
        var (kind, folder) = Directory.Exists(path) ? ("folder", path) : ("file", Path.GetDirectoryName(path));
        return OperatingSystem.IsWindows()
            ? $"The user {Environment.UserName} can't write to the {kind} {path}."
            : $"The {kind} {path} belongs to {FindOwner(path)}, and the user {Environment.UserName} can't write to it. To fix this, run: sudo chown -R {Environment.UserName} {folder}";
    }

    private static string FindOwner(string path)
    {
        try
        {
            using var stat = Process.Start(new ProcessStartInfo("stat", [OperatingSystem.IsMacOS() ? "-f%Su" : "-c%U", path]) { RedirectStandardOutput = true })!;
            return stat.StandardOutput.ReadToEnd().Trim() is { Length: > 0 } owner ? owner : "somebody else";
        }
        catch (Win32Exception)
        {
            return "somebody else";
        }
    }
}
