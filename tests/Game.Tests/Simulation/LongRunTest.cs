namespace Studio.Game.Tests;

/// <summary>The simulation as a whole, under a long row of random commands with saves, reloads and restarts in between.</summary>
public class LongRunTest
{
    private const int Commands = 10_000;
    private const int CommandsPerRun = 250;

    [Fact]
    public void Ten_thousand_commands_lose_nothing_and_can_be_replayed()
    {
        var first = Play(seed: 1);
        Assert.Equal(first, Play(seed: 1));
    }

    private static Player Play(int seed)
    {
        var cloud = new TestCloud();
        var random = new Random(seed);
        var play = new RandomPlay(seed);
        string folder = Directory.CreateTempSubdirectory("long-run-").FullName;
        var time = PlayerGame.Start;
        Player? player = null;
        for (int i = 0; i < Commands; i += CommandsPerRun)
        {
            using var device = new TestDevice(cloud, folder, time: time);
            device.App.Random = new Random(seed);
            ServiceLocator.CollectionLevelManager = new CollectionLevelManager();
            TestLibrary.Load(RandomPlay.Content);
            Start(device, player);
            for (int j = 0; j < CommandsPerRun; j++)
            {
                device.App.Advance(random.Next(2));
                ServiceLocator.Time.Update();
                var command = play.Next();
                var result = command.Enqueue();
                Assert.True(
                    result is { IsCompletedSuccessfully: true, Result.Successful: true },
                    $"{command} {device.Log.LastOrDefault(line => line.StartsWith("Error"))}");
                AssertLimits(device.Player);
                if (random.Next(100) == 0)
                {
                    device.Simulation.ForceSave();
                    Start(device, device.Player);
                }
            }

            device.Simulation.Suspend();
            time = device.App.Clock.UtcNow;
            player = device.Player;
        }

        Directory.Delete(folder, recursive: true);
        return player!;
    }

    /// <summary>Loads the player, who must be as they were left.</summary>
    private static void Start(TestDevice device, Player? left)
    {
        left = left?.Clone();
        Assert.True(device.Init().Successful);
        if (left is not null)
        {
            // Loading saves at once, and so counts one more.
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
