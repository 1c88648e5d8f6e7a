using System.Diagnostics;

namespace Studio.Benchmarks;

/// <summary>Starts this program again, whether it runs as an executable or with "dotnet".</summary>
internal static class ThisProgram
{
    public static ProcessStartInfo With(params IEnumerable<string> words)
    {
        string program = System.Environment.ProcessPath!;
        bool isHost = Path.GetFileNameWithoutExtension(program) == "dotnet";
        return new ProcessStartInfo(program, isHost ? words.Prepend(typeof(ThisProgram).Assembly.Location) : words) { RedirectStandardOutput = true };
    }

    /// <summary>Waits until the program exits, and returns its output. Throws if it has failed.</summary>
    public static string Run(params IEnumerable<string> words)
    {
        using var process = Process.Start(With(words))!;
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : throw new InvalidOperationException($"\"{string.Join(' ', words)}\" exited with code {process.ExitCode}: {output}");
    }
}
