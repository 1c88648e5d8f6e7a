using System.ComponentModel;
using System.Diagnostics;

namespace Studio.Backend;

/// <summary>The services' user can't write one of their files. The message is for whoever runs them: it says whose it is, and what helps.</summary>
public sealed class WrongOwnerException(string file) : Exception(Describe(file))
{
    private static string Describe(string file) => OperatingSystem.IsWindows()
        ? $"The user {Environment.UserName} may not write the file {file}."
        : $"The file {file} belongs to {FindOwner(file)}, and the user {Environment.UserName} may not write it. This helps: sudo chown -R {Environment.UserName} {Path.GetDirectoryName(file)}";

    private static string FindOwner(string file)
    {
        try
        {
            using var stat = Process.Start(new ProcessStartInfo("stat", [OperatingSystem.IsMacOS() ? "-f%Su" : "-c%U", file]) { RedirectStandardOutput = true })!;
            return stat.StandardOutput.ReadToEnd().Trim() is { Length: > 0 } owner ? owner : "somebody else";
        }
        catch (Win32Exception)
        {
            return "somebody else";
        }
    }
}
