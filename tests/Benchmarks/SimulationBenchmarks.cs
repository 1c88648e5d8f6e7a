/*
 * Measures the cost of game commands in time, saving and memory, using a command that sets one
 * flag. Each benchmark first calls Start, which loads a player into the global game state, because
 * the commands work on that state. The app it returns is disposed at the end of the benchmark.
 */
using Google.Protobuf;
using Studio.Game;

namespace Studio.Benchmarks;

public static class SimulationBenchmarks
{
    public static void FlagCommandsInBatchesOfOne()
    {
        using var app = Start();
        Bench.Within("100,000 flag commands in batches of one", () => SetFlags(100_000), 1, 11);
    }

    public static void SavingARecordOf200Kilobytes()
    {
        using var app = Start();
        var player = GameState.Player;
        // Adds flags with distinct names until the record's binary size reaches 200,000 bytes.
        for (int i = 0; player.CalculateSize() < 200_000; i++)
        {
            player.Flags[$"a_feature_has_been_seen_{i}"] = i;
        }

        using var cipher = new CryptUtil("password");
        string folder = Directory.CreateDirectory(Path.Combine(app.DataFolder, "yardstick")).FullName;
        Bench.Compare(
            $"Saving a record of {player.CalculateSize() / 1000} KB",
            () =>
            {
                SetFlags(1);
                ServiceLocator.SimulationManager.ForceSave();
            },
            "encoding, encrypting and writing it",
            () =>
            {
                using var file = File.Create(Path.Combine(folder, "save"));
                // Encrypts the JSON text, which differs in length from the binary size in the
                // label.
                file.Write(cipher.Encrypt(JsonFormatter.Default.Format(player)));
                // Waits for the disk, not just for the system's cache.
                file.Flush(flushToDisk: true);
            },
            1.5);
    }

    public static void MemoryOverAMillionCommands()
    {
        using var app = Start();
        // Warms up first, so that memory allocated once isn't taken for growth.
        SetFlags(10_000);
        // Collects garbage before both readings, so that only memory still in use counts.
        long before = GC.GetTotalMemory(forceFullCollection: true);
        SetFlags(Bench.Many(1_000_000));
        long growth = GC.GetTotalMemory(forceFullCollection: true) - before;
        // The goal is 65,536 bytes: growth of 70,000 prints 68.4 KB and MISSED.
        Console.WriteLine($"{"Memory growth after a million commands",-52} {growth / 1024.0,7:F1} KB   goal 64 KB{(growth > 65536 ? "   MISSED" : "")}");
    }

    private static void SetFlags(int count)
    {
        for (int i = 0; i < count; i++)
        {
            SetFlagCommand.Create("flag", i).Enqueue();
        }
    }

    private static GameApp Start()
    {
        var app = new GameApp();
        Studio.Game.Environment.Load("version=1.0.0");
        // The cloud save starts empty and stays in memory.
        var cloud = new MemorySaveStateManager(new Dictionary<string, byte[]>(), "1.0.000", ServiceLocator.Time);
        GameState.Player = ServiceLocator.SimulationManager.Init(1, "1.0.000", cloud).Result.PlayerState!;
        return app;
    }
}
