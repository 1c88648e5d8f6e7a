/*
 * Starts the benchmark program in its own process with the argument "once" and expects exit code
 * 0. Its path is the test's own output folder with the project name exchanged, so both projects
 * must be built in the same configuration.
 */
using System.Diagnostics;

namespace Studio.Game.Tests;

/// <summary>Runs each benchmark once, so that a change which breaks one is noticed immediately.</summary>
public sealed class BenchmarksTest
{
    [Fact]
    public async Task Every_benchmark_runs_without_errors()
    {
        string program = Path.Combine(AppContext.BaseDirectory.Replace("Game.Tests", "Benchmarks", StringComparison.Ordinal), "Studio.Benchmarks.dll");
        Assert.True(File.Exists(program), "tests/Benchmarks is not built");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, "once"]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Both streams are read at the same time. If one were left unread, its pipe could fill up
        // and block the program forever.
        string[] told = await Task.WhenAll(process.StandardOutput.ReadToEndAsync(), process.StandardError.ReadToEndAsync());
        await process.WaitForExitAsync();
        Assert.True(process.ExitCode == 0, string.Concat(told));
    }
}
