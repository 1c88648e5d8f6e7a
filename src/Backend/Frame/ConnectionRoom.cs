using System.Diagnostics;
using System.Globalization;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Studio.Backend;

/// <summary>
/// Limits the number of connections. It must be lower than the number of files that the system lets a program open, otherwise the services could
/// neither answer nor save anything. If there are too many connections, the address with the most of them loses the one that has been unused for the
/// longest time.
/// </summary>
internal sealed class ConnectionRoom
{
    /// <summary>The setting for the maximum number of connections, in case the default from the system's limit isn't suitable.</summary>
    private const string Setting = "Connections";

    /// <summary>The number of files that the database, the content and the program itself need.</summary>
    private const int OtherFiles = 300;

    private const int Most = 20_000;

    /// <summary>Timeout for the headers of a request, which games send at once.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);

    /// <summary>The time that a new connection may need for its handshake and first request. Until then, it is treated like a used one.</summary>
    private static readonly TimeSpan _grace = TimeSpan.FromSeconds(2);
    private readonly Lock _lock = new();
    private readonly Dictionary<string, HashSet<Line>> _homes = [];
    private readonly int _most;
    private readonly int _mostOfHome;
    private int _count;

    private ConnectionRoom(IConfiguration configuration)
    {
        _most = configuration.GetValue(Setting, Math.Clamp((FindMostFiles() - OtherFiles) * 3 / 4, 100, Most));

        // Behind a proxy, all connections come from the same address.
        _mostOfHome = configuration["KnownProxies"] is { Length: > 0 } ? _most : _most / 2;
    }

    public static void Use(WebApplicationBuilder builder) => builder.WebHost.ConfigureKestrel(server =>
    {
        var room = new ConnectionRoom(builder.Configuration);
        server.Limits.RequestHeadersTimeout = _patience;
        server.ConfigureEndpointDefaults(endpoint => endpoint.Use(next => connection => room.Serve(connection, next)));
    });

    /// <summary>Marks a connection as used, because a request or a part of one has arrived.</summary>
    /// <param name="isLasting">True if the connection counts as used until it is closed.</param>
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

    /// <summary>Adds a connection. Returns the one that must be closed to make space for it, or null.</summary>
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
            // Systems without this file have a limit that is high enough.
            return int.MaxValue / 4;
        }
    }

    private sealed class Line(ConnectionContext connection, string home)
    {
        public ConnectionContext Connection => connection;

        public string Home => home;

        public long StartedOn { get; } = Stopwatch.GetTimestamp();

        /// <summary>When a request last arrived, or 0 if there was none.</summary>
        public long UsedOn { get; set; }

        /// <summary>True if a request has arrived, or may still arrive soon.</summary>
        public bool IsOfUse => UsedOn > 0 || Stopwatch.GetElapsedTime(StartedOn) < _grace;
    }
}
