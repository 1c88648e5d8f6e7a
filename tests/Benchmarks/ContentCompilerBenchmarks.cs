/*
 * Times the content compiler as a separate process, on the game's content and on a generated
 * folder in which one file changes before each run. Generate writes the folder once, and
 * RunCompiler then starts the compiler, waits for it and throws if it reports a problem, so a
 * failed build can't pass as a fast one. The generated content and all output lie below the data
 * folder of the current GameApp, which therefore has to live until the last run has ended.
 */
using System.Diagnostics;
using Studio.Engine;
using Studio.Game;

namespace Studio.Benchmarks;

public static class ContentCompilerBenchmarks
{
    private const int Templates = 3_000;

    /// <summary>
    /// Measures how long an author waits after changing one template. A build has no cache, and compiles everything in a new process, so the compiler
    /// is never warmed up.
    /// </summary>
    public static void CompilingAfterOneChange()
    {
        using var app = new GameApp();
        string content = AssetFolder.Locate("content");
        string generated = Generate();
        // Template 0 is a parent: templates 1 to 9 inherit from it, so the change concerns more
        // than one template.
        string changed = Path.Combine(generated, "e_bench_0.json");
        Bench.Within("Compile the game's content", () => RunCompiler(content), 3, rounds: 7);
        Bench.Compare(
            $"Compile {Templates} templates after one change",
            () =>
            {
                // A space after the last brace changes the file but leaves the JSON valid and its
                // meaning the same. The file grows by one byte per run.
                File.AppendAllText(changed, " ");
                RunCompiler(generated);
            },
            "the game's content",
            () => RunCompiler(content),
            4,
            rounds: 7);
    }

    private static void RunCompiler(string folder)
    {
        // Each content has its own output folder, because files that haven't changed since the last build aren't written again.
        string output = Path.Combine(GameApp.Current.DataFolder, "compiled", folder.StartsWith(GameApp.Current.DataFolder, StringComparison.Ordinal) ? "generated" : "game");
        string program = Path.Combine(AppContext.BaseDirectory, "Studio.ContentCompiler.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, folder, output]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Normal output is read in the background and dropped. If nobody read it, the compiler
        // could block on a full pipe while ReadToEnd below waits for it to close its error stream.
        process.OutputDataReceived += (_, _) => { };
        process.BeginOutputReadLine();
        string errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        // Any text on the error stream counts as a failure, even if the exit code is 0.
        if (process.ExitCode != 0 || errors.Length > 0)
        {
            throw new InvalidOperationException($"The compiler exited with code {process.ExitCode}: {errors}");
        }
    }

    /// <summary>Writes templates of the usual size. A tenth of them are parents of the others.</summary>
    private static string Generate()
    {
        string folder = Path.Combine(GameApp.Current.DataFolder, "content");
        string texts = Path.Combine(folder, "Texts", "en-US");
        Directory.CreateDirectory(texts);
        File.WriteAllText(Path.Combine(folder, "ids.txt"), "");
        // Each template gets two lines, for example e_bench_7=Name and e_bench_7_plural=Names,
        // which makes 6,000 lines.
        File.WriteAllLines(Path.Combine(texts, "Resources.txt"), Enumerable.Range(0, Templates).SelectMany(i => new[] { $"e_bench_{i}=Name", $"e_bench_{i}_plural=Names" }));
        for (int i = 0; i < Templates; i++)
        {
            // Rounding down to a multiple of ten gives the parent: 37 inherits from 30, while 30
            // itself gets no such line.
            string inherits = i % 10 == 0 ? "" : $"\"inherits\": \"e_bench_{i - (i % 10)}\",\n";
            // The ten outcomes have weights 1 to 10 and amounts 10 to 100. The remainder keeps
            // each granted id within the generated ones: template 2,999 with n = 10 gives 29,990 %
            // 3,000 = 2,990.
            string outcomes = string.Join(",\n", Enumerable.Range(1, 10).Select(n => $$"""
                      {
                        "weight": {{n}},
                        "grants": [
                          {
                            "grant_type": "ResourceGrant",
                            "grant_subject_id": "e_bench_{{i * n % Templates}}",
                            "grant_amount": {{n * 10}}
                          }
                        ]
                      }
                """));
            // With two dollar signs, only double braces insert values, so the single braces of the
            // JSON can stand as they are.
            File.WriteAllText(Path.Combine(folder, $"e_bench_{i}.json"), $$"""
                {
                  "entityTemplateId": "e_bench_{{i}}",
                  {{inherits}}
                  "tags": ["Resource"],
                  "components": {
                    "resource": {
                      "storage": "WalletStorageLocation",
                      "max_value": {{i + 1}},
                      "initial_values": [{ "value": 5 }]
                    },
                    "loot_table": {
                      "rolls": [
                        {
                          "roll_count": 1,
                          "outcomes": [
                {{outcomes}}
                          ]
                        }
                      ]
                    }
                  }
                }
                """);
        }

        return folder;
    }
}
