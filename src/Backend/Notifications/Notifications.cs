using System.Text;
using System.Text.Json.Nodes;
using System.Threading.Channels;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Notifies players on their devices while the game is closed, in their own language. The setting "Notifications:Url" is the address of the service
/// that reaches the devices; without it, notifications are only written to a file in the data folder. Open games receive them through their sockets.
/// </summary>
internal sealed class Notifications(
    Database database, Devices devices, Profiles profiles, Bots bots, NotificationTexts texts, WordFilter words, Pushes pushes, Reports reports, MatchStore matches, Acquaintances people,
    NightNotices nights, IConfiguration configuration, TimeProvider time, ILogger<Notifications> log) : BackgroundService
{
    private const string Turn = "turn";
    private const int MaxWaiting = 100_000;
    private const int SentAtOnce = 8;
    private const int MaxTextLength = 200;

    /// <summary>Limit how often one player can cause notifications for another: by turns, and by anything else.</summary>
    private readonly Attempts _turns = new(10, TimeSpan.FromSeconds(15), time);
    private readonly Attempts _rings = new(5, TimeSpan.FromMinutes(2), time);

    /// <summary>Limits the notifications that a player gets from all strangers together.</summary>
    private readonly Attempts _strangers = new(30, TimeSpan.FromMinutes(20), time);
    private readonly Channel<Notice> _waiting = Channel.CreateBounded<Notice>(new BoundedChannelOptions(MaxWaiting) { FullMode = BoundedChannelFullMode.DropWrite });
    private readonly string? _url = configuration["Notifications:Url"];

    /// <summary>Returns an empty text if a game's text is too long for a notification.</summary>
    public static string Cut(string text) => text.Length <= MaxTextLength ? text : "";

    /// <summary>Queues a notification and returns immediately. If it is lost, the player still finds the news in the game.</summary>
    public void Send(Notice notice)
    {
        if (!bots.All.ContainsKey(notice.To) && (notice.Kind == Turn ? _turns : _rings).Take(FormattableString.Invariant($"{notice.From}/{notice.To}")))
        {
            _waiting.Writer.TryWrite(notice);
        }
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(10) };
        await Task.WhenAll(SendWaiting(client, stoppingToken), SendInTheMorning(client, stoppingToken));
    }

    private async Task SendInTheMorning(HttpClient client, CancellationToken stoppingToken)
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        while (await seconds.WaitForNextTickAsync(stoppingToken))
        {
            try
            {
                long now = time.GetUtcNow().ToUnixTimeSeconds();
                await Parallel.ForEachAsync(FindDue(now), Options(stoppingToken), async (due, stop) =>
                {
                    if (due.IsNews)
                    {
                        await TrySend(client, due.Notice, stop);
                    }

                    await database.Change(connection => nights.Settle(connection, due.Notice.To, now));
                });
            }
            catch (Exception e) when (!stoppingToken.IsCancellationRequested)
            {
                log.LogError(e, "Could not send the notifications that were held back overnight");
            }
        }
    }

    private List<(Notice Notice, bool IsNews)> FindDue(long now)
    {
        using var connection = database.Open();
        return nights.FindDue(connection, now);
    }

    private Task SendWaiting(HttpClient client, CancellationToken stoppingToken) => Parallel.ForEachAsync(
        _waiting.Reader.ReadAllAsync(stoppingToken), Options(stoppingToken), async (notice, stop) => await TrySend(client, notice, stop));

    private static ParallelOptions Options(CancellationToken stop) => new() { MaxDegreeOfParallelism = SentAtOnce, CancellationToken = stop };

    private async Task TrySend(HttpClient client, Notice notice, CancellationToken stop)
    {
        try
        {
            await Send(client, notice, stop);
        }
        catch (Exception e) when (!stop.IsCancellationRequested)
        {
            log.LogWarning("A notification was not sent: {Reason}", e.Message);
        }
    }

    private async Task Send(HttpClient client, Notice notice, CancellationToken stop)
    {
        List<Device> receivers;
        string title, text;
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        long? morning;
        using (var connection = database.Open())
        {
            receivers = notice.IsForOpenGame ? [] : devices.FindAll(connection, notice.To);
            if (receivers.Count == 0 && !pushes.IsOnline(notice.To))
            {
                return;
            }

            if (IsFromStranger(connection, notice) && !_strangers.Take(FormattableString.Invariant($"{notice.To}")))
            {
                return;
            }

            (title, text) = Word(connection, notice);
            morning = nights.FindMorning(connection, notice.To, now);
        }

        if (morning is { } end)
        {
            await database.Change(connection => nights.Keep(connection, notice, now, end));
            return;
        }

        pushes.Send(new SocketMessage("Notification", new() { ["Title"] = title, ["Body"] = text, ["MatchId"] = notice.MatchId, ["Team"] = notice.Team }), notice.To);
        if (receivers.Count == 0)
        {
            return;
        }

        int badge = await database.Change(connection => devices.CountUp(connection, notice.To));
        foreach (var device in receivers)
        {
            var message = new JsonObject
            {
                ["PlayerId"] = notice.To,
                ["DeviceId"] = device.DeviceId,
                ["Platform"] = device.Platform,
                ["Title"] = title,
                ["Body"] = text,
                ["Badge"] = badge,
            };
            if (_url is null)
            {
                reports.Add(Reports.Notifications, message);
                continue;
            }

            message["Token"] = device.Token;
            try
            {
                using var content = new StringContent(message.ToJsonString(), Encoding.UTF8, "application/json");
                using var answer = await client.PostAsync(_url, content, stop);
                answer.EnsureSuccessStatusCode();
            }
            catch (Exception e) when (!stop.IsCancellationRequested)
            {
                // Continues with the player's other devices.
                log.LogWarning("A device was not notified: {Reason}", e.Message);
            }
        }
    }

    /// <summary>
    /// Returns true if the notification was caused by a player whom the receiver doesn't know, and isn't about a match that the receiver has
    /// accepted.
    /// </summary>
    private bool IsFromStranger(SqliteConnection connection, Notice notice) =>
        notice.From > 0 && notice.From != notice.To && !bots.All.ContainsKey(notice.From) && !people.Know(connection, notice.To, notice.From)
        && matches.Find(connection, notice.MatchId)?.IsUnanswered(notice.To) != false;

    private (string Title, string Text) Word(SqliteConnection connection, Notice notice)
    {
        var named = profiles.FindAll(connection, new[] { notice.To, notice.From }.Distinct()).ToDictionary(profile => profile.PlayerId);
        string language = named.GetValueOrDefault(notice.To)?.Language ?? "";
        var sender = named.GetValueOrDefault(notice.From);
        string? name = notice.Team.Length > 0 ? notice.Team : sender is { IsDeleted: true } ? null : sender?.PlainName ?? "";
        var (title, text) = texts.Find(notice.Kind, language, name);

        // Texts written by another player's game aren't used, because they could contain anything.
        return notice.WordedBy == notice.To ? (Choose(notice.Title, title), Choose(notice.Text, text)) : (title, text);
    }

    private string Choose(string given, string ours) => Cut(given) is { Length: > 0 } text && !words.IsFoul(text) ? text : ours;
}
