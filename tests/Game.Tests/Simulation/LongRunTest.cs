namespace Studio.Game.Tests;

/// <summary>Tests the whole simulation with a long series of random commands, interrupted by saves, reloads and restarts.</summary>
public class LongRunTest
{
    private const int Commands = 10_000;
    private const int CommandsPerRun = 250;

    [Fact]
    public void Ten_thousand_random_commands_give_the_same_result_with_and_without_restarts()
    {
        // Running the same commands without any save or restart must lead to the same player record.
        Assert.Equal(Play(seed: 1, inOneGo: true), Play(seed: 1, inOneGo: false));
    }

    private static Player Play(int seed, bool inOneGo)
    {
        // Use a folder in memory if there is one, since the disk would slow down more than a thousand saves.
        string root = Directory.Exists("/dev/shm") ? "/dev/shm" : Path.GetTempPath();
        string folder = Directory.CreateDirectory(Path.Combine(root, $"long-run-{Guid.NewGuid()}")).FullName;
        var random = new Random(seed);
        var play = new RandomPlay(seed);
        var device = Start(new TestDevice(folder: folder, time: PlayerGame.Start), null);
        for (int i = 0; i < Commands; i++)
        {
            if (i % CommandsPerRun == 0)
            {
                if (!inOneGo)
                {
                    device.Simulation.Suspend();
                    device.Dispose();
                    device = Start(new TestDevice(device.Cloud, folder, time: device.App.Clock.UtcNow), device.Player);
                }

                device.App.Random = new Random(seed);
            }

            device.App.Advance(random.Next(2));
            ServiceLocator.Time.Update();
            var command = play.Next();
            if (command.Enqueue() is not { IsCompletedSuccessfully: true, Result.Successful: true })
            {
                Assert.Fail($"{command} {device.Log.LastOrDefault(line => line.StartsWith("Error"))}");
            }

            AssertLimits(device.Player);
            if (random.Next(100) == 0 && !inOneGo)
            {
                device.Simulation.ForceSave();
                Load(device, device.Player);
            }
        }

        device.Dispose();
        Directory.Delete(folder, recursive: true);
        device.Player.SaveVersion = 0;
        device.Player.LastSaveDate = null;
        device.Player.Plays.Clear();
        device.Player.Flags.Remove("plays_" + device.App.Device.UniqueIdentifier);
        return device.Player;

        TestDevice Start(TestDevice started, Player? left)
        {
            started.App.Random = new Random(seed);
            started.Simulation.PersistenceEnabled = !inOneGo;
            TestLibrary.Load(RandomPlay.Content);
            Load(started, left);
            return started;
        }
    }

    /// <summary>Loads the player, who must be unchanged since the last save.</summary>
    private static void Load(TestDevice device, Player? left)
    {
        left = left?.Clone();
        Assert.True(device.Init().Successful);
        if (left is not null)
        {
            // Loading saves the player once more.
            left.SaveVersion = device.Player.SaveVersion;
            left.LastSaveDate = device.Player.LastSaveDate;
            Assert.Equal(left, device.Player);
        }
    }

    private static void AssertLimits(Player player)
    {
        foreach (var (id, amount) in player.Wallet)
        {
            var resource = player.GetEntityTemplateById(id)!.Components.Resource;
            Assert.InRange(amount, resource.MinValue, resource.MaxValue);
        }
    }
}
