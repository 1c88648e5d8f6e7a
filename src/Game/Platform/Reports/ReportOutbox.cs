using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>
/// Sends the reports of one provider to the services in batches. Batches are stored on the device until they are accepted. Each has an id, so that a
/// batch sent twice only counts once. It contains only a hash of the session token, which identifies the owner but can't be used to sign in. Crashes
/// may be reported from any thread.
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

    /// <param name="dollars">The revenue of the event.</param>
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

    /// <summary>True if there are batches to send and the service hasn't just refused one.</summary>
    public bool IsSending => !_sealed.IsEmpty && (_isSending || Now >= _sendAt);

    /// <summary>Sets a property that is sent with the next batch.</summary>
    public void SetProperty(string name, object? value)
    {
        lock (_lock)
        {
            _properties[name] = value;
        }
    }

    /// <summary>Sends batches that are due.</summary>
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

    /// <summary>
    /// Writes all pending events to the device as a batch, so that they are kept when the game closes. Returns when the file is written.
    /// </summary>
    public void Seal()
    {
        BeginSealing();
        FinishWriting();
    }

    /// <summary>Waits until all batches have been written to the device.</summary>
    public void FinishWriting() => _writing.Wait();

    /// <summary>Creates a batch and writes it in the background, so that the game doesn't wait for the disk.</summary>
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
            _log.Warn($"Can't save the pending reports for {_provider}, so they are lost: {e.Message}");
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
            _log.Warn($"Can't send the pending reports for {_provider}, will try again: {e.Message}");
        }
        finally
        {
            _isSending = false;
        }
    }

    /// <summary>Sends a batch. Returns false if it must be sent again.</summary>
    private static async Task<bool> Send(Dictionary<string, object?> batch)
    {
        // Adds the current session. Events from before the first sign-in are assigned to the first player who signs in.
        var accounts = ServiceLocator.UserAccountManager;
        batch["GameSessionToken"] = accounts.GameSessionToken ?? "";
        batch["UserSessionToken"] = accounts.UserSessionToken ?? "";
        batch["SentOn"] = UnixNow;
        var answer = await ServiceLocator.Requests.Post(GameConstants.ServiceUrl("Analytics"), Json.Write(batch), [new("Action", "Events")]);
        return answer.StatusCode is IsKept or IsNonsense;
    }
}
