/*
 * Tests whether the services can restore their database by running them as child processes of this
 * same program. Run either becomes such a child, in Keep, or prepares a template folder once and
 * then plays rounds on copies of it in parallel. Each round spoils its copy, interrupts some
 * starts, lets one start finish and checks the files that are left. Parent and child talk through
 * standard input and output: the line "Ready" reports a finished start, and closing the input asks
 * for the end. Prepare must finish before the first round, because the rounds share its results.
 */
using System.Diagnostics;
using System.Globalization;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>
/// "records [ROUNDS] [SEED]": deletes or damages the services' database, and interrupts the starts that restore it: by a kill, a full disk or a
/// second start. At the end all players must be there with all their data, also in the backup. If there was no backup, counts the rows that were lost
/// although none of their pages was damaged.
/// </summary>
public sealed class RecordsTrial : IDisposable
{
    /// <summary>
    /// Start passes this word to a new process, and Run recognises it there and calls Keep.
    /// </summary>
    private const string KeepWord = "--keep";
    private const int Players = 200;
    /// <summary>
    /// Must equal the page size of the database and the constant in RowPages, because page numbers
    /// are computed from it: byte 4096 is the first of page 2.
    /// </summary>
    private const int PageBytes = 4096;
    private const int SectorBytes = 512;

    /// <summary>Milliseconds that a start takes at most to restore everything.</summary>
    private const int LongestStart = 2000;

    /// <summary>
    /// Size of each round's own disk. Interrupt returns to it after a full disk, so that later
    /// starts have room again.
    /// </summary>
    private const string Wide = "1g";

    /// <summary>Only root can create a full disk, and only on Linux.</summary>
    private static readonly bool _canFill = OperatingSystem.IsLinux() && System.Environment.IsPrivilegedProcess;

    /// <summary>Tables from which the services don't delete anything within a few minutes.</summary>
    private static readonly string[] _tables = ["accounts", "game_accounts", "profiles", "blobs WHERE length(content) = 100000", "match_records", "match_seats", "event_players"];

    /// <summary>The same tables with their keys.</summary>
    private static readonly (string Table, string Key)[] _keys =
    [
        ("accounts", "rowid"), ("game_accounts", "rowid"), ("profiles", "rowid"), ("blobs", "rowid"), ("match_records", "rowid"),
        ("match_seats", "player_id, match_id"), ("event_players", "event_id, player_id"),
    ];
    /// <summary>
    /// For each table, the key of each row with the pages needed to read it. Prepare fills this,
    /// and the parallel rounds only read it.
    /// </summary>
    private readonly Dictionary<string, (string Row, int[] Pages)[]> _pages = [];
    private readonly string _template = Directory.CreateTempSubdirectory("zomper-records-").FullName;
    /// <summary>
    /// Row counts of the template in the order of _tables, as one text that Check compares.
    /// </summary>
    private string _expected = "";
    /// <summary>
    /// Rounds run in parallel, so this and the next two counters are only changed through
    /// Interlocked.
    /// </summary>
    private int _roundsWithoutCopy;
    private int _roundsWithLoss;
    private int _lostRows;

    /// <summary>Runs the trial, or the services that it interrupts. Returns false if the arguments ask for neither.</summary>
    public static async Task<bool> Run(string[] args)
    {
        if (args is [KeepWord, string folder])
        {
            try
            {
                await Keep(folder);
            }
            catch (Exception e)
            {
                // Goes to standard output because the parent reads that, and puts it into its own
                // exception.
                Console.WriteLine(e);
                System.Environment.ExitCode = 1;
            }

            return true;
        }

        if (args is not ["records", .. var numbers])
        {
            return false;
        }

        int rounds = Read(0, 200);
        int seed = Read(1, 1);
        int wrong = 0;
        using var trial = new RecordsTrial();
        trial.Prepare();
        // Each round starts processes of its own, so only a third of the processors get a round: 8
        // processors play 2 at a time.
        Parallel.For(0, rounds, new() { MaxDegreeOfParallelism = Math.Max(System.Environment.ProcessorCount / 3, 1) }, round =>
        {
            // Each round has its own Random, which isn't thread-safe. With seed 1, round 7 uses
            // seed 8, so "records 1 8" repeats its choices, though not the exact timing of its
            // kills.
            if (trial.Play(new Random(seed + round)) is var (what, fault) && fault is not null)
            {
                Interlocked.Increment(ref wrong);
                Console.WriteLine($"WRONG with seed {seed + round}, {what}: {fault}");
            }
        });
        Console.WriteLine($"{rounds} rounds, {wrong} of them wrong");
        Console.WriteLine($"{trial._roundsWithoutCopy} were damaged without a backup. {trial._roundsWithLoss} of them lost readable rows, {trial._lostRows} in total");
        System.Environment.ExitCode = wrong > 0 ? 1 : 0;
        return true;

        // Counts places after the word "records". A missing number gives the default, and a text
        // that isn't a number throws.
        int Read(int place, int otherwise) => numbers.Length > place ? int.Parse(numbers[place], CultureInfo.InvariantCulture) : otherwise;
    }

    public void Dispose() => Directory.Delete(_template, recursive: true);

    /// <summary>Runs the services, with players who save all the time. Prints the number of each save.</summary>
    private static async Task Keep(string folder)
    {
        // Port 0 lets the system choose a free port, so parallel rounds and a second start don't
        // collide there. The short copy interval lets backups happen within the short life of
        // these processes.
        await using var app = BackendApp.Create("--urls=http://127.0.0.1:0", "--DataFolder=" + folder, "--CopyEvery=00:00:00.3", "--Logging:LogLevel:Default=Error");
        await app.StartAsync();
        Console.WriteLine("Ready");
        var records = app.Services.GetRequiredService<Database>();
        using var end = new CancellationTokenSource();
        var playing = Task.Run(async () =>
        {
            for (int save = 1; !end.IsCancellationRequested; save++)
            {
                // Save 53 rewrites the blobs of the players whose id leaves 3 when divided by 50.
                // The length stays the same, so the count of blobs with 100,000 bytes in _tables
                // doesn't change.
                await records.Change(connection => Execute(connection, $"UPDATE blobs SET content = randomblob(length(content)) WHERE player_id % 50 = {save % 50}; UPDATE reserve SET room = {save}"));
                Console.WriteLine(save);
            }
        });

        // Keep running until the trial closes the input.
        await Console.In.ReadToEndAsync();
        // The loop must end before the app is disposed, so that the last save doesn't lose its
        // database.
        await end.CancelAsync();
        await playing;
    }

    /// <summary>
    /// Returns the first column of the first row, or null if there is no row, as with the updates
    /// in Keep.
    /// </summary>
    private static object? Execute(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    /// <summary>
    /// Read-only mode makes a missing file an error instead of creating an empty one. Without
    /// pooling, the file is closed on return and can be replaced or deleted.
    /// </summary>
    private static object? Ask(string file, string sql)
    {
        using var connection = new SqliteConnection($"Data Source=file:{file}?mode=ro;Pooling=False");
        connection.Open();
        return Execute(connection, sql);
    }

    private static string Count(string file) => string.Join(' ', _tables.Select(table => Ask(file, $"SELECT COUNT(*) FROM {table}")));

    private void Prepare()
    {
        string file = Path.Combine(_template, "services.db");
        // Fill runs between two complete starts, when no services have the file open. The rows are
        // counted after the second one, so what the services change when they start is included.
        StartAndEnd(_template);
        YearTrial.Fill(file, Players);
        StartAndEnd(_template);
        _expected = Count(file);
        byte[] bytes = File.ReadAllBytes(file);
        foreach (var (table, key) in _keys)
        {
            var pages = RowPages.Find(bytes, Convert.ToInt32(Ask(file, $"SELECT rootpage FROM sqlite_master WHERE name = '{table}'"), CultureInfo.InvariantCulture));
            // Zip pairs by position only. This works because ReadKeys sorts by the key and
            // RowPages walks the table in the same order.
            _pages[table] = [.. ReadKeys(file, table, key).Zip(pages)];
        }

        Console.WriteLine($"The database has {new FileInfo(file).Length >> 20} MB");
    }

    /// <summary>
    /// Plays one round in a folder of its own. The fault is null if all went well. Exceptions are
    /// returned as faults too, so that the other rounds go on.
    /// </summary>
    private (string What, string? Fault) Play(Random random)
    {
        string folder = Directory.CreateTempSubdirectory("zomper-records-").FullName;
        string file = Path.Combine(folder, "services.db");
        var what = new List<string>();
        try
        {
            if (_canFill)
            {
                // Must come before the files are copied, because a mount hides what the folder
                // already contains.
                Do("mount", "-t", "tmpfs", "-o", "size=" + Wide, "none", folder);
            }

            foreach (string part in Directory.GetFiles(_template))
            {
                File.Copy(part, Path.Combine(folder, Path.GetFileName(part)));
            }

            // Lost rows can only be counted if nothing has changed since the template was created, so the services only run first if there is a
            // backup.
            bool hasCopy = random.Next(4) > 0;
            if (hasCopy && random.Next(2) == 0)
            {
                what.Add("a kill while players are active");
                Kill(Start(folder), random.Next(LongestStart));
            }

            // Data that is damaged in both files is lost for good. Without a backup, the database is therefore only damaged in part.
            string[] damages = ["a bad page", "many bad pages", "a bad sector", "many bad sectors", "wrong bytes", "flipped bits", "a cut end"];
            string[] troubles = hasCopy ? ["records gone", "both damaged", "an empty file", "no trouble", .. damages] : damages;
            string trouble = troubles[random.Next(troubles.Length)];
            what.Add(trouble);
            if (!hasCopy)
            {
                what.Add("no copy");
                File.Delete(file + ".backup");
            }

            var damaged = Spoil(file, trouble, random);
            // Up to three interrupted starts, each of which continues with what the previous one
            // left.
            for (int i = random.Next(4); i > 0; i--)
            {
                Interrupt(folder, random, what);
            }

            // Nothing interrupts this start, so it must complete the restoring. It has exited
            // before the files are read.
            StartAndEnd(folder);
            if (!hasCopy)
            {
                CountLoss(file, damaged, string.Join(", ", what));
            }

            return (string.Join(", ", what), Check(folder, hasCopy));
        }
        catch (Exception e)
        {
            return (string.Join(", ", what), e.ToString());
        }
        finally
        {
            if (_canFill)
            {
                // Must come before the folder is deleted, as a mount point can't be removed. The
                // option detaches it even if something still uses it.
                Do("umount", "-l", folder);
            }

            Directory.Delete(folder, recursive: true);
        }
    }

    private static void Do(string program, params string[] words)
    {
        using var process = Process.Start(program, words);
        process.WaitForExit();
    }

    /// <summary>Damages the database, and returns the numbers of the damaged pages.</summary>
    private static HashSet<int> Spoil(string file, string trouble, Random random)
    {
        // Pages count from 1, as in RowPages. Only rounds without a backup use this result.
        var spoiled = new HashSet<int>();
        switch (trouble)
        {
            case "records gone":
                File.Delete(file);
                File.Delete(file + "-wal");
                File.Delete(file + "-shm");
                break;
            case "an empty file":
                // SQLite opens a file of zero bytes as a new, empty database, so opening it gives
                // no error that would reveal the loss.
                File.WriteAllBytes(file, []);
                File.Delete(file + "-wal");
                break;
            case "a bad page":
                Zero(file, 1, PageBytes);
                break;
            case "many bad pages":
                Zero(file, 20, PageBytes);
                break;
            case "a bad sector":
                Zero(file, 1, SectorBytes);
                break;
            case "many bad sectors":
                Zero(file, 20, SectorBytes);
                break;
            case "wrong bytes":
                Change(_ => (byte)random.Next(256));
                break;
            case "flipped bits":
                // Flips one of the eight bits: with bit 3, 65 becomes 73.
                Change(value => (byte)(value ^ (1 << random.Next(8))));
                break;
            case "a cut end":
                using (var bytes = File.OpenWrite(file))
                {
                    int pages = (int)(bytes.Length / PageBytes);
                    bytes.SetLength(random.NextInt64(bytes.Length));
                    int left = (int)(bytes.Length / PageBytes);
                    // A page that is cut in the middle counts as damaged. If 10 pages are cut to
                    // 30,000 bytes, 7 whole pages are left, and 8 to 10 are added.
                    spoiled.UnionWith(Enumerable.Range(left + 1, pages - left));
                }

                break;
            case "both damaged":
                Zero(file, 1, PageBytes);
                Zero(file + ".backup", 1, PageBytes);
                break;
        }

        return spoiled;

        void Zero(string damaged, int times, int length)
        {
            using var bytes = File.OpenWrite(damaged);
            for (int i = 0; i < times; i++)
            {
                // Picks a whole block, which may be hit twice. With 512 bytes, block 9 starts at
                // byte 4608, which is in page 2.
                bytes.Position = random.NextInt64(bytes.Length / length) * length;
                // Must be read before writing, which moves the position on.
                spoiled.Add((int)(bytes.Position / PageBytes) + 1);
                bytes.Write(new byte[length]);
            }
        }

        // Half of the changes hit the start of a page, which describes where its contents are.
        void Change(Func<byte, byte> change)
        {
            using var bytes = File.Open(file, FileMode.Open);
            for (int i = 0; i < 20; i++)
            {
                long place = (random.NextInt64(bytes.Length / PageBytes) * PageBytes) + random.Next(i % 2 == 0 ? 40 : PageBytes);
                bytes.Position = place;
                byte value = (byte)bytes.ReadByte();
                // Reading moved the position by one, so go back to overwrite the same byte.
                bytes.Position = place;
                bytes.WriteByte(change(value));
                spoiled.Add((int)(place / PageBytes) + 1);
            }
        }
    }

    private static void Interrupt(string folder, Random random, List<string> what)
    {
        // Without a disk to fill, only the first two cases can come up. Otherwise, a kill and a
        // full disk are each twice as likely as a second start.
        switch (random.Next(_canFill ? 5 : 2))
        {
            case 0:
                what.Add("a second start");
                using (var first = Start(folder))
                {
                    WaitUntilReady(first);
                    using var second = Start(folder);
                    // The input of the second process stays open, so nothing asks it to end: it
                    // must give up by itself because the folder is in use.
                    if (!second.WaitForExit(60_000))
                    {
                        first.Kill();
                        second.Kill();
                        throw new InvalidOperationException("Two services are using the same folder");
                    }

                    End(first);
                }

                break;
            case 1 or 2:
                int after = random.Next(LongestStart);
                what.Add($"a kill after {after} ms");
                Kill(Start(folder), after);
                break;
            default:
                long used = Directory.GetFiles(folder).Sum(file => new FileInfo(file).Length);
                long free = random.Next(100 << 20);
                what.Add($"a disk with {free >> 10} KB left");
                // Remounting keeps the files and only changes the limit, to what they use now plus
                // up to 100 MB.
                Do("mount", "-o", $"remount,size={used + free}", folder);
                Kill(Start(folder), LongestStart);
                Do("mount", "-o", "remount,size=" + Wide, folder);
                break;
        }
    }

    /// <summary>
    /// Returns the keys as text, with parts joined like "7/12". NOT INDEXED makes SQLite read the
    /// table itself, so that an index can't supply keys of rows that the table has lost.
    /// </summary>
    private static string[] ReadKeys(string file, string table, string key)
    {
        using var connection = new SqliteConnection($"Data Source=file:{file}?mode=ro;Pooling=False");
        connection.Open();
        using var command = new SqliteCommand($"SELECT concat_ws('/', {key}) FROM {table} NOT INDEXED ORDER BY {key}", connection);
        using var reader = command.ExecuteReader();
        var keys = new List<string>();
        while (reader.Read())
        {
            keys.Add(reader.GetString(0));
        }

        return [.. keys];
    }

    /// <summary>
    /// Reports losses without making the round wrong.
    /// </summary>
    private void CountLoss(string file, HashSet<int> damaged, string what)
    {
        int lost = 0;
        foreach (var (table, key) in _keys)
        {
            var found = ReadKeys(file, table, key).ToHashSet();
            // A row with pages 2, 9 and 14 isn't counted if page 9 was damaged. The pages include
            // the path from the root, so a damaged root excuses the whole table.
            lost += _pages[table].Count(row => !row.Pages.Any(damaged.Contains) && !found.Contains(row.Row));
        }

        Interlocked.Increment(ref _roundsWithoutCopy);
        if (lost > 0)
        {
            Interlocked.Increment(ref _roundsWithLoss);
            Interlocked.Add(ref _lostRows, lost);
            Console.WriteLine($"{what}: {lost} readable rows are lost");
        }
    }

    private string? Check(string folder, bool hasCopy)
    {
        string file = Path.Combine(folder, "services.db");
        foreach (string records in (string[])[file, file + ".backup"])
        {
            // The counts hold even after players were active, because Keep only updates rows.
            // Without a backup, losses are allowed and the files only have to be valid.
            if (hasCopy && Count(records) is var found && found != _expected)
            {
                return $"{Path.GetFileName(records)} has {found} rows, not {_expected}";
            }

            // This doesn't detect changed values that are still valid.
            if (Ask(records, "PRAGMA quick_check") is not "ok")
            {
                return $"{Path.GetFileName(records)} is damaged";
            }
        }

        // Files with such names must not outlast a completed start, or they would keep taking up
        // space.
        string[] left = [.. Directory.GetFiles(folder).Select(Path.GetFileName).Where(name => name!.Contains(".new", StringComparison.Ordinal) || name.Contains(".repaired", StringComparison.Ordinal))!];
        return left.Length > 0 ? $"{string.Join(", ", left)} fills the disk" : null;
    }

    /// <summary>
    /// The input is redirected because closing it is how End stops the services. The caller must
    /// dispose the process.
    /// </summary>
    private static Process Start(string folder)
    {
        var start = ThisProgram.With(KeepWord, folder);
        start.RedirectStandardInput = true;
        return Process.Start(start)!;
    }

    /// <summary>
    /// Waits less if the services exit by themselves. The last wait makes sure that the process is
    /// gone before the next start uses the folder.
    /// </summary>
    private static void Kill(Process services, int milliseconds)
    {
        using (services)
        {
            services.WaitForExit(milliseconds);
            services.Kill(entireProcessTree: true);
            services.WaitForExit();
        }
    }

    private static void WaitUntilReady(Process services)
    {
        string said = "";
        // ReadLine returns null once the output is closed, so services that exit early lead to the
        // exception with all they printed.
        while (services.StandardOutput.ReadLine() is { } line)
        {
            if (line == "Ready")
            {
                return;
            }

            said += line + "\n";
        }

        throw new InvalidOperationException($"The services don't start: {said}");
    }

    private static void End(Process services)
    {
        services.StandardInput.Close();
        // Read to the end before waiting, because services that fill the pipe would block and
        // never exit.
        string said = services.StandardOutput.ReadToEnd();
        services.WaitForExit();
        if (services.ExitCode != 0)
        {
            throw new InvalidOperationException($"The services exited with code {services.ExitCode}: {said}");
        }
    }

    private static void StartAndEnd(string folder)
    {
        using var services = Start(folder);
        WaitUntilReady(services);
        End(services);
    }
}
