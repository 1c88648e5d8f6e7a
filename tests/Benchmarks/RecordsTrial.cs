using System.Diagnostics;
using System.Globalization;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>
/// "records [ROUNDS] [SEED]": takes the services' records away or damages them, and interrupts the starts that bring them back: by a kill, a
/// full disk or a second start. At the end all players must be there with all that they have, also in the copy.
/// </summary>
public sealed class RecordsTrial : IDisposable
{
    private const string KeepWord = "--keep";
    private const int Players = 200;
    private const int PageBytes = 4096;

    /// <summary>A start that brings all back takes about as long.</summary>
    private const int LongestStart = 2000;

    private const string Wide = "1g";

    /// <summary>Only the administrator of a Linux machine can make disks that are full.</summary>
    private static readonly bool _canFill = OperatingSystem.IsLinux() && System.Environment.IsPrivilegedProcess;

    /// <summary>Those in which the services clear nothing within some minutes.</summary>
    private static readonly string[] _tables = ["accounts", "game_accounts", "profiles", "blobs WHERE length(content) = 100000", "match_records", "match_seats", "event_players"];
    private readonly string _template = Directory.CreateTempSubdirectory("zomper-records-").FullName;
    private string _expected = "";

    /// <summary>Runs the trial, or the services that get interrupted in it. False when the words on the command line ask for neither.</summary>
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
        Parallel.For(0, rounds, new() { MaxDegreeOfParallelism = Math.Max(System.Environment.ProcessorCount / 3, 1) }, round =>
        {
            if (trial.Play(new Random(seed + round)) is var (what, fault) && fault is not null)
            {
                Interlocked.Increment(ref wrong);
                Console.WriteLine($"WRONG with seed {seed + round}, {what}: {fault}");
            }
        });
        Console.WriteLine($"{rounds} rounds, {wrong} of them wrong");
        System.Environment.ExitCode = wrong > 0 ? 1 : 0;
        return true;

        int Read(int place, int otherwise) => numbers.Length > place ? int.Parse(numbers[place], CultureInfo.InvariantCulture) : otherwise;
    }

    public void Dispose() => Directory.Delete(_template, recursive: true);

    /// <summary>Services whose players never rest. They tell how often the first one has saved.</summary>
    private static async Task Keep(string folder)
    {
        await using var app = BackendApp.Create("--urls=http://127.0.0.1:0", "--DataFolder=" + folder, "--CopyEvery=00:00:00.3", "--Logging:LogLevel:Default=Error");
        await app.StartAsync();
        Console.WriteLine("Ready");
        var records = app.Services.GetRequiredService<Database>();
        using var end = new CancellationTokenSource();
        var playing = Task.Run(async () =>
        {
            for (int save = 1; !end.IsCancellationRequested; save++)
            {
                await records.Change(connection => Execute(connection, $"UPDATE blobs SET content = randomblob(length(content)) WHERE player_id % 50 = {save % 50}; UPDATE reserve SET room = {save}"));
                Console.WriteLine(save);
            }
        });

        // Without the trial nobody needs them.
        await Console.In.ReadToEndAsync();
        await end.CancelAsync();
        await playing;
    }

    private static object? Execute(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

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
        StartAndEnd(_template);
        YearTrial.Fill(file, Players);
        StartAndEnd(_template);
        _expected = Count(file);
        Console.WriteLine($"{new FileInfo(file).Length >> 20} MB of records");
    }

    private (string What, string? Fault) Play(Random random)
    {
        string folder = Directory.CreateTempSubdirectory("zomper-records-").FullName;
        string file = Path.Combine(folder, "services.db");
        var what = new List<string>();
        try
        {
            if (_canFill)
            {
                Do("mount", "-t", "tmpfs", "-o", "size=" + Wide, "none", folder);
            }

            foreach (string part in Directory.GetFiles(_template))
            {
                File.Copy(part, Path.Combine(folder, Path.GetFileName(part)));
            }

            if (random.Next(2) == 0)
            {
                what.Add("a kill while they play");
                Kill(Start(folder), random.Next(LongestStart));
            }

            // What nobody can read in either file is lost, so only one of them is damaged where the other one is gone.
            string[] troubles = ["records gone", "a bad page", "many bad pages", "both damaged", "an empty file", "no trouble"];
            string trouble = troubles[random.Next(troubles.Length)];
            what.Add(trouble);
            Spoil(file, trouble, random);
            for (int i = random.Next(4); i > 0; i--)
            {
                Interrupt(folder, random, what);
            }

            StartAndEnd(folder);
            return (string.Join(", ", what), Check(folder));
        }
        catch (Exception e)
        {
            return (string.Join(", ", what), e.ToString());
        }
        finally
        {
            if (_canFill)
            {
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

    private static void Spoil(string file, string trouble, Random random)
    {
        switch (trouble)
        {
            case "records gone":
                File.Delete(file);
                File.Delete(file + "-wal");
                File.Delete(file + "-shm");
                break;
            case "an empty file":
                File.WriteAllBytes(file, []);
                File.Delete(file + "-wal");
                break;
            case "a bad page":
                Damage(file, 1);
                break;
            case "many bad pages":
                Damage(file, 20);
                break;
            case "both damaged":
                Damage(file, 1);
                Damage(file + ".backup", 1);
                break;
        }

        void Damage(string damaged, int pages)
        {
            using var bytes = File.OpenWrite(damaged);
            for (int i = 0; i < pages; i++)
            {
                bytes.Position = random.Next((int)(bytes.Length / PageBytes)) * (long)PageBytes;
                bytes.Write(new byte[PageBytes]);
            }
        }
    }

    private static void Interrupt(string folder, Random random, List<string> what)
    {
        switch (random.Next(_canFill ? 5 : 2))
        {
            case 0:
                what.Add("a second start");
                using (var first = Start(folder))
                {
                    WaitUntilReady(first);
                    using var second = Start(folder);
                    if (!second.WaitForExit(60_000))
                    {
                        first.Kill();
                        second.Kill();
                        throw new InvalidOperationException("Two services run with one folder");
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
                Do("mount", "-o", $"remount,size={used + free}", folder);
                Kill(Start(folder), LongestStart);
                Do("mount", "-o", "remount,size=" + Wide, folder);
                break;
        }
    }

    private string? Check(string folder)
    {
        string file = Path.Combine(folder, "services.db");
        foreach (string records in (string[])[file, file + ".backup"])
        {
            if (Count(records) is var found && found != _expected)
            {
                return $"{Path.GetFileName(records)} has {found} rows, not {_expected}";
            }

            if (Ask(records, "PRAGMA integrity_check") is not "ok")
            {
                return $"{Path.GetFileName(records)} is damaged";
            }
        }

        string[] left = [.. Directory.GetFiles(folder).Select(Path.GetFileName).Where(name => name!.Contains(".new", StringComparison.Ordinal) || name.Contains(".repaired", StringComparison.Ordinal))!];
        return left.Length > 0 ? $"{string.Join(", ", left)} fills the disk" : null;
    }

    private static Process Start(string folder)
    {
        var start = ThisProgram.With(KeepWord, folder);
        start.RedirectStandardInput = true;
        return Process.Start(start)!;
    }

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
        string said = services.StandardOutput.ReadToEnd();
        services.WaitForExit();
        if (services.ExitCode != 0)
        {
            throw new InvalidOperationException($"The services ended with code {services.ExitCode}: {said}");
        }
    }

    private static void StartAndEnd(string folder)
    {
        using var services = Start(folder);
        WaitUntilReady(services);
        End(services);
    }
}
