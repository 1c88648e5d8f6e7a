/*
 * Simulates five EconomyPlayer objects side by side, prints a summary and the gem sources of each,
 * and passes selected results to Balance.Print with the range expected for them. The results are
 * read only after all players have finished. The leaver and the watcher also play 12 matches a
 * day, so they differ from the plain player in one habit each.
 */
using System.Globalization;

namespace Studio.Benchmarks;

/// <summary>Plays the first sixty days of players with different habits, and compares the results with docs/balance.md.</summary>
internal static class EconomyBalance
{
    public static async Task Run()
    {
        EconomyPlayer few = new("4 matches a day", 4), many = new("12 matches a day", 12), most = new("40 matches a day", 40);
        EconomyPlayer leaver = new("12, and leaves 20 more", 12) { LeftADay = 20 }, watcher = new("12, and all videos", 12) { WatchesVideos = true };
        EconomyPlayer[] all = [few, many, most, leaver, watcher];
        // Task.Run lets the players run in parallel. If one of them fails, the exception ends the
        // run before anything is printed.
        await Task.WhenAll(all.Select(player => Task.Run(player.Play)));
        foreach (var player in all)
        {
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{player.Name,-26} level {player.Level}, wins {player.WinRate:P0}, longest streak {player.LongestStreak}, {player.GemsADay:0.0} gems a day, {player.Dice} dice, worlds completed on days {string.Join(", ", player.Worlds)}, {(player.AlbumDay > 0 ? $"album full on day {player.AlbumDay}" : "album not full")}"));
            // Lists the sources of gems, the largest first.
            Console.WriteLine("    " + string.Join(", ", player.Gems.OrderByDescending(source => source.Value).Select(source => string.Create(CultureInfo.InvariantCulture, $"{source.Key} {source.Value:0.0}"))));
        }

        Balance.Print("Level with 4 matches a day", few.Level, 18, 23);
        Balance.Print("Level with 12 matches a day", many.Level, 33, 40);
        Balance.Print("Level with 40 matches a day", most.Level, 55, 65);
        // Worlds holds the days on which worlds were completed, so these two lines need players
        // who completed at least one.
        Balance.Print("Day of the first world, 4 matches a day", few.Worlds[0], 24, 32);
        Balance.Print("Day of the first world, 12 matches a day", many.Worlds[0], 18, 23);
        Balance.Print("Share of wins if 20 a day are left", leaver.WinRate, 0.5, 0.6);
        // A ratio to the player with the same 12 matches: 40 gems against 50 would give 0.8, the
        // lower bound.
        Balance.Print("Gems compared to leaving none", leaver.GemsADay / many.GemsADay, 0.8, 1.1);
        Balance.Print("Videos a day with a reward", watcher.VideosADay, 10, 16);
        Balance.Print("Gems a day from these videos", watcher.Gems[EconomyPlayer.Videos], 45, 70);
    }
}
