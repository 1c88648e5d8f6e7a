using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>
/// Carries what one part of the game reports to the services: a batch now and then, kept on the device until it is accepted. A batch that
/// comes twice has the same number, so it counts once. Of the session only a mark is kept with it, which opens nothing, but tells the services
/// whose it is. A crash may be reported from any thread.
/// </summary>
public sealed class ReportOutbox
{
    private const int EventsPerBatch = 200;
    private const int MostBatches = 200;
    private const double SecondsPerBatch = 60;
    private const double SecondsToRetry = 60;
    private const int IsKept = 204;
    private const int IsNonsense = 400;

    private static readonly Logger _log = Logger.For<ReportOutbox>();
    private readonly string _provider;
    private readonly string _folder;
    private readonly ConcurrentQueue<string> _sealed;
    private readonly Lock _lock = new();
    private Dictionary<string, object?> _properties = [];
    private List<object?> _events = [];
    private Task _writing = Task.CompletedTask;
    private int _batches;
    private double _sealAt;
    private double _sendAt;
    private bool _isSending;

    public ReportOutbox(string provider)
    {
        _provider = provider;
        _folder = FolderOf(provider);
        _sealed = new(Directory.Exists(_folder) ? Directory.EnumerateFiles(_folder, "*.json").Order(StringComparer.Ordinal) : []);
    }

    private static double Now => GameApp.Current.Clock.RealTime;

    private static long UnixNow => new DateTimeOffset(GameApp.Current.Clock.UtcNow, TimeSpan.Zero).ToUnixTimeMilliseconds();

    internal static string FolderOf(string provider) => Path.Combine(GameApp.Current.DataFolder, "reports", provider);

    /// <param name="dollars">What it has brought in.</param>
    public void Add(string name, IEnumerable<KeyValuePair<string, object?>> properties, double dollars = 0)
    {
        var values = new Dictionary<string, object?> { ["Name"] = name, ["On"] = UnixNow, ["Properties"] = new Dictionary<string, object?>(properties) };
        if (dollars > 0)
        {
            values["Dollars"] = dollars;
        }

        lock (_lock)
        {
            if (_events.Count == 0)
            {
                _sealAt = Now + SecondsPerBatch;
            }

            _events.Add(values);
            if (_events.Count >= EventsPerBatch)
            {
                BeginSealing();
            }
        }
    }

    /// <summary>There is something to send, and the services have not refused it just now.</summary>
    public bool IsSending => !_sealed.IsEmpty && (_isSending || Now >= _sendAt);

    /// <summary>Goes with the next batch.</summary>
    public void SetProperty(string name, object? value)
    {
        lock (_lock)
        {
            _properties[name] = value;
        }
    }

    /// <summary>Sends what is due.</summary>
    public void Update()
    {
        if (_events.Count > 0 && Now >= _sealAt)
        {
            BeginSealing();
        }

        if (!_sealed.IsEmpty && !_isSending && Now >= _sendAt)
        {
            SendAll().WrapErrors();
        }
    }

    /// <summary>Puts what has come into a batch on the device, which outlives the game. It is there when this ends.</summary>
    public void Seal()
    {
        BeginSealing();
        FinishWriting();
    }

    /// <summary>Waits until all batches are on the device.</summary>
    public void FinishWriting() => _writing.Wait();

    /// <summary>Nobody who plays waits for the disk.</summary>
    private void BeginSealing()
    {
        lock (_lock)
        {
            if (_events.Count == 0)
            {
                return;
            }

            var batch = new Dictionary<string, object?>
            {
                ["Provider"] = _provider,
                ["Owner"] = ServiceLocator.UserAccountManager.GameSessionToken is { Length: > 0 } token
                    ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)))
                    : "",
                ["Player"] = ServiceLocator.UserAccountManager.ActiveGameAccount?.GameAccountId ?? 0,
                ["BatchId"] = Guid.NewGuid().ToString("N"),
                ["DeviceId"] = Environment.Current?.DeviceId ?? "",
                ["Platform"] = Environment.Current?.Platform ?? "",
                ["AppVersion"] = Environment.Current?.AppVersion.ToVersionString() ?? "",
                ["Properties"] = _properties,
                ["Events"] = _events,
            };
            (_properties, _events) = ([], []);
            string file = Path.Combine(_folder, $"{UnixNow:D15}-{_batches++:D5}.json");
            _writing = _writing.ContinueWith(_ => Keep(file, batch), TaskScheduler.Default);
        }
    }

    private void Keep(string file, Dictionary<string, object?> batch)
    {
        try
        {
            GameFile.WriteWhole(file, Encoding.UTF8.GetBytes(Json.Write(batch)));
            _sealed.Enqueue(file);
            while (_sealed.Count > MostBatches && _sealed.TryDequeue(out string? oldest))
            {
                File.Delete(oldest);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Warn($"What {_provider} has to report is lost: {e.Message}");
        }
    }

    private async Task SendAll()
    {
        _isSending = true;
        try
        {
            while (_sealed.TryPeek(out string? file))
            {
                if (Json.ReadObject(File.Exists(file) ? await File.ReadAllTextAsync(file) : "") is { } batch && !await Send(batch))
                {
                    _sendAt = Now + SecondsToRetry;
                    return;
                }

                File.Delete(file);
                _sealed.TryDequeue(out _);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _sendAt = Now + SecondsToRetry;
            _log.Warn($"What {_provider} has to report waits: {e.Message}");
        }
        finally
        {
            _isSending = false;
        }
    }

    /// <summary>False when it has to be sent again.</summary>
    private static async Task<bool> Send(Dictionary<string, object?> batch)
    {
        // What was told before anybody had signed in belongs to who plays first.
        var accounts = ServiceLocator.UserAccountManager;
        batch["GameSessionToken"] = accounts.GameSessionToken ?? "";
        batch["UserSessionToken"] = accounts.UserSessionToken ?? "";
        batch["SentOn"] = UnixNow;
        var answer = await ServiceLocator.Requests.Post(GameConstants.ServiceUrl("Analytics"), Json.Write(batch), [new("Action", "Events")]);
        return answer.StatusCode is IsKept or IsNonsense;
    }
}
