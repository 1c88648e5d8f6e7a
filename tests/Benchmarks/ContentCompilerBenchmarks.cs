using System.Diagnostics;
using Studio.Engine;
using Studio.Game;

namespace Studio.Benchmarks;

public static class ContentCompilerBenchmarks
{
    private const int Templates = 3_000;

    private static string Output => Path.Combine(GameApp.Current.DataFolder, "compiled");

    /// <summary>As the build does it, in a process of its own.</summary>
    public static void CompilingFromScratch()
    {
        using var app = new GameApp();
        string content = AssetFolder.Locate("content");
        string generated = Generate();
        Bench.Within("Compile the game's content in a new process", () => RunCompiler(content), 3, rounds: 7);
        Bench.Within($"Compile {Templates} templates in a new process", () => RunCompiler(generated), 3, rounds: 7);
    }

    public static void CompilingAfterOneChange()
    {
        using var app = new GameApp();
        string content = AssetFolder.Locate("content");
        string generated = Generate();
        string changed = Path.Combine(generated, "e_bench_0.json");
        Bench.Within("Compile the game's content again", () => Compile(content), 0.5);
        Bench.Within(
            $"Compile {Templates} templates after one change",
            () =>
            {
                File.AppendAllText(changed, " ");
                Compile(generated);
            },
            0.5);
    }

    private static void Compile(string folder) =>
        Check(string.Join('\n', ContentBuild.Run(folder, Output, isTableClosed: false, _ => { }).GetAwaiter().GetResult()));

    private static void RunCompiler(string folder)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Studio.ContentCompiler.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, folder, Output]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        process.OutputDataReceived += (_, _) => { };
        process.BeginOutputReadLine();
        string errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        Check(errors);
    }

    private static void Check(string problems)
    {
        if (problems.Length > 0)
        {
            throw new InvalidOperationException(problems);
        }
    }

    /// <summary>Writes templates of a usual size, a tenth of them parents of the others.</summary>
    private static string Generate()
    {
        string folder = Path.Combine(GameApp.Current.DataFolder, "content");
        string texts = Path.Combine(folder, "Texts", "en-US");
        Directory.CreateDirectory(texts);
        File.WriteAllText(Path.Combine(folder, "ids.txt"), "");
        File.WriteAllLines(Path.Combine(texts, "Resources.txt"), Enumerable.Range(0, Templates).SelectMany(i => new[] { $"e_bench_{i}=Name", $"e_bench_{i}_plural=Names" }));
        for (int i = 0; i < Templates; i++)
        {
            string inherits = i % 10 == 0 ? "" : $"\"inherits\": \"e_bench_{i - (i % 10)}\",\n";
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
