using System.Diagnostics;
using System.Globalization;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Studio.Backend;

/// <summary>
/// How many connections there can be: fewer than the system lets a program have files, or nobody could be answered, nor anything be saved. Where there
/// are too many, the one ends that has been of no use for the longest time, of the home that has the most.
/// </summary>
internal sealed class ConnectionRoom
{
    /// <summary>The setting for the number of connections, where the system's limit isn't the right one.</summary>
    private const string Setting = "Connections";

    /// <summary>What the records, the content and the program itself need open.</summary>
    private const int OtherFiles = 300;

    private const int Most = 20_000;

    /// <summary>Games send their headers at once.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);

    /// <summary>The first request may need so long, with a handshake before it: meanwhile it is worth as much as any other.</summary>
    private static readonly TimeSpan _grace = TimeSpan.FromSeconds(2);
    private readonly Lock _lock = new();
    private readonly Dictionary<string, HashSet<Line>> _homes = [];
    private readonly int _most;
    private readonly int _mostOfHome;
    private int _count;

    private ConnectionRoom(IConfiguration configuration)
    {
        _most = configuration.GetValue(Setting, Math.Clamp((FindMostFiles() - OtherFiles) * 3 / 4, 100, Most));

        // All come from the proxy, where there is one.
        _mostOfHome = configuration["KnownProxies"] is { Length: > 0 } ? _most : _most / 2;
    }

    public static void Use(WebApplicationBuilder builder) => builder.WebHost.ConfigureKestrel(server =>
    {
        var room = new ConnectionRoom(builder.Configuration);
        server.Limits.RequestHeadersTimeout = _patience;
        server.ConfigureEndpointDefaults(endpoint => endpoint.Use(next => connection => room.Serve(connection, next)));
    });

    /// <summary>Notes that a request has come over a connection whole, or a part of it.</summary>
    /// <param name="isLasting">The connection is of use until it ends.</param>
    public static void NoteUse(HttpContext context, bool isLasting = false) =>
        context.Features.Get<Line>()?.UsedOn = isLasting ? long.MaxValue : Stopwatch.GetTimestamp();

    private async Task Serve(ConnectionContext connection, ConnectionDelegate next)
    {
        var line = new Line(connection, SenderAttempts.NameOf((connection.RemoteEndPoint as IPEndPoint)?.Address));
        connection.Features.Set(line);
        Add(line)?.Connection.Abort();
        try
        {
            await next(connection);
        }
        finally
        {
            lock (_lock)
            {
                Remove(line);
            }
        }
    }

    /// <summary>Gives the one that must end for it.</summary>
    private Line? Add(Line line)
    {
        lock (_lock)
        {
            if (!_homes.TryGetValue(line.Home, out var own))
            {
                own = _homes[line.Home] = [];
            }

            var full = own.Count >= _mostOfHome ? own : _count >= _most ? _homes.Values.MaxBy(home => home.Count) : null;
            var ended = full?.MinBy(other => (other.IsOfUse, Math.Max(other.UsedOn, other.StartedOn)));
            own.Add(line);
            _count++;
            if (ended is not null)
            {
                Remove(ended);
            }

            return ended;
        }
    }

    private void Remove(Line line)
    {
        if (_homes.TryGetValue(line.Home, out var own) && own.Remove(line))
        {
            _count--;
            if (own.Count == 0)
            {
                _homes.Remove(line.Home);
            }
        }
    }

    private static int FindMostFiles()
    {
        try
        {
            string line = File.ReadLines("/proc/self/limits").First(line => line.StartsWith("Max open files", StringComparison.Ordinal));
            return int.TryParse(line[14..].TrimStart().Split(' ')[0], CultureInfo.InvariantCulture, out int most) ? most : int.MaxValue / 4;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidOperationException)
        {
            // Another system, whose limit is high enough.
            return int.MaxValue / 4;
        }
    }

    private sealed class Line(ConnectionContext connection, string home)
    {
        public ConnectionContext Connection => connection;

        public string Home => home;

        public long StartedOn { get; } = Stopwatch.GetTimestamp();

        /// <summary>0 while no request has come.</summary>
        public long UsedOn { get; set; }

        /// <summary>A request has come, or may still come soon.</summary>
        public bool IsOfUse => UsedOn > 0 || Stopwatch.GetElapsedTime(StartedOn) < _grace;
    }
}
