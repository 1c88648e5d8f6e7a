/*
 * Puts sixty simultaneous players on real services and follows the backup from outside, through
 * the files beside services.db. The copy counts as running once the .backup.new file exists, and
 * as done once the write time of .backup changes. The watching loop shares these moments with the
 * player tasks, which label their turns by them and stop when afterwards is set. Then the services
 * are stopped, started again with another backup due, and stopped during that copy.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>
/// "copying FOLDER": measures how long players wait for a turn to be stored before and during a backup of the database in the folder, and how long
/// the services take to stop in the middle of a backup.
/// </summary>
internal static class CopyTrial
{
    private const int Players = 60;

    public static async Task<bool> Run(string[] args)
    {
        // Returns false if the arguments ask for something else; those after the folder are
        // ignored.
        if (args is not ["copying", var folder, ..])
        {
            return false;
        }

        string records = Path.Combine(folder, "services.db");
        string next = records + ".backup.new";
        File.Delete(records + ".end");
        // The old backup has to look overdue before the services start, and before its time is
        // read below, because a different time is the sign of a finished copy.
        MakeDue();
        var before = File.GetLastWriteTimeUtc(records + ".backup");
        var services = await BackendApp.Start(folder, settings: ["--RequestSigningKey=" + LoadPlayer.SigningKey, "--CopyEvery=00:00:30"]);
        using var client = new HttpClient(new SocketsHttpHandler { UseCookies = false });
        var taken = new ConcurrentBag<(bool IsCopying, double Milliseconds)>();
        // The tick count moves the range of ids, so that a later run on the same folder is
        // unlikely to meet the players of an earlier one.
        long firstId = 5_000_000 + (System.Environment.TickCount64 % 100_000_000);
        long started = Stopwatch.GetTimestamp();
        long copying = 0, copied = 0, afterwards = 0, log = 0;
        var players = Enumerable.Range(0, Players).Select(i => Task.Run(async () =>
        {
            // Steps of 60 keep the tasks apart: task 3 uses firstId + 3, then firstId + 63, and so
            // on. Each id plays up to 15 matches before the next one enters.
            for (long id = firstId + i; afterwards == 0; id += Players)
            {
                var player = (await LoadPlayer.Enter(client, services, 1, id))[0];
                for (int match = 0; match < 15 && afterwards == 0; match++)
                {
                    foreach (byte[] turn in await player.OpenMatch(14))
                    {
                        // Decided before the request is sent, so a turn that begins during the
                        // copy counts as copying even if it ends later.
                        bool isCopying = copying > 0 && copied == 0;
                        long asked = Stopwatch.GetTimestamp();
                        await player.Post("Match/PassTurn", turn);
                        taken.Add((isCopying, Stopwatch.GetElapsedTime(asked).TotalMilliseconds));
                    }
                }
            }
        })).ToArray();
        while (copied == 0 && Stopwatch.GetElapsedTime(started).TotalSeconds < 400)
        {
            await Task.Delay(20);
            // Keeps the first moment at which the new file was seen; later passes don't move it.
            copying = copying == 0 && File.Exists(next) ? Stopwatch.GetTimestamp() : copying;
            copied = File.GetLastWriteTimeUtc(records + ".backup") != before ? Stopwatch.GetTimestamp() : 0;
            log = Math.Max(log, new FileInfo(records + "-wal") is { Exists: true } file ? file.Length : 0);
        }

        // SQLite only truncates its log at a later write.
        await Task.Delay(TimeSpan.FromSeconds(5));
        long rest = new FileInfo(records + "-wal").Length;
        // The players go on until here, because their turns are the later writes that let SQLite
        // truncate its log.
        afterwards = 1;
        await Task.WhenAll(players);
        double seconds = Stopwatch.GetElapsedTime(copying, copied).TotalSeconds;
        Console.WriteLine($"{new FileInfo(records).Length >> 20} MB copied in {seconds:F1} s, maximum WAL size {log >> 20} MB, {rest >> 20} MB afterwards");
        Tell("before", [.. taken.Where(turn => !turn.IsCopying).Select(turn => turn.Milliseconds)], Stopwatch.GetElapsedTime(started, copying).TotalSeconds);
        Tell("while copying", [.. taken.Where(turn => turn.IsCopying).Select(turn => turn.Milliseconds)], seconds);
        long end = Stopwatch.GetTimestamp();
        await services.DisposeAsync();
        Console.WriteLine($"shut down in {Stopwatch.GetElapsedTime(end).TotalSeconds:F1} s");
        // The first copy renewed the time of the backup, so it has to be made old again.
        MakeDue();
        services = await BackendApp.Start(folder, settings: ["--CopyEvery=00:00:01"]);
        while (!File.Exists(next))
        {
            await Task.Delay(20);
        }

        // Gives the copy time to get going. The database must be large enough that copying takes
        // longer than this, or the shutdown isn't in the middle of it.
        await Task.Delay(TimeSpan.FromSeconds(2));
        end = Stopwatch.GetTimestamp();
        await services.DisposeAsync();
        Console.WriteLine($"shut down in {Stopwatch.GetElapsedTime(end).TotalSeconds:F1} s while copying");
        return true;

        // The backup file must already exist, since setting the time of a missing file throws.
        void MakeDue() => File.SetLastWriteTimeUtc(records + ".backup", DateTime.UtcNow.AddDays(-2));

        static void Tell(string when, double[] times, double during)
        {
            // The positions below need sorted times and at least one turn. Of 200 times, the
            // median is at index 100 and the 99th percentile at index 198.
            Array.Sort(times);
            Console.WriteLine($"{when,-14} {times.Length / during,7:F0} turns/s, median {times[times.Length / 2],7:F1} ms, 99th percentile {times[times.Length * 99 / 100],7:F1} ms, maximum {times[^1],7:F0} ms");
        }
    }
}
