using System.Globalization;

namespace Studio.Benchmarks;

/// <summary>Plays the first sixty days of players with different habits, and compares the results with docs/balance.md.</summary>
internal static class EconomyBalance
{
    public static async Task Run()
    {
        EconomyPlayer few = new("4 matches a day", 4), many = new("12 matches a day", 12), most = new("40 matches a day", 40);
        EconomyPlayer leaver = new("12, and 20 that he leaves", 12) { LeftADay = 20 }, watcher = new("12, and all videos", 12) { WatchesVideos = true };
        EconomyPlayer[] all = [few, many, most, leaver, watcher];
        await Task.WhenAll(all.Select(player => Task.Run(player.Play)));
        foreach (var player in all)
        {
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{player.Name,-26} level {player.Level}, wins {player.WinRate:P0}, {player.LongestStreak} in a row, {player.GemsADay:0.0} gems a day, {player.Dice} dice, worlds on the days {string.Join(", ", player.Worlds)}, {(player.AlbumDay > 0 ? $"album full on day {player.AlbumDay}" : "album not full")}"));
            Console.WriteLine("    " + string.Join(", ", player.Gems.OrderByDescending(source => source.Value).Select(source => string.Create(CultureInfo.InvariantCulture, $"{source.Key} {source.Value:0.0}"))));
        }

        Balance.Print("Level of who plays 4 matches a day", few.Level, 18, 23);
        Balance.Print("Level of who plays 12", many.Level, 33, 40);
        Balance.Print("Level of who plays 40", most.Level, 55, 65);
        Balance.Print("The first world of who plays 4", few.Worlds[0], 24, 32);
        Balance.Print("The first world of who plays 12", many.Worlds[0], 18, 23);
        Balance.Print("Wins of who leaves 20 matches a day", leaver.WinRate, 0.5, 0.6);
        Balance.Print("His gems beside those of who leaves none", leaver.GemsADay / many.GemsADay, 0.8, 1.1);
        Balance.Print("Videos a day that bring something", watcher.VideosADay, 10, 16);
        Balance.Print("Gems of all these videos", watcher.Gems[EconomyPlayer.Videos], 45, 70);
    }
}
