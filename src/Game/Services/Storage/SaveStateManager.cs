/*
 * Transfers saves through signed URLs that Init requests in one batch and keeps in three
 * dictionaries, for reading, writing and archiving. Init must succeed first: without a URL, Fetch,
 * Save and Archive log an error and report failure instead of throwing. Save and Archive share
 * Upload, which adds the version and the game time to the payload, but only Save counts failed
 * requests in the statistics.
 */
using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>Stores the player's saves in the cloud, at signed URLs that are valid while the game runs.</summary>
public sealed class SaveStateManager(StorageManager storageManager, string applicationVersion, ITimeProvider timeProvider) : ISaveStateManager
{
    /// <summary>
    /// Shared by all saves. The name of the individual save is sent as the blob id, which tells
    /// them apart.
    /// </summary>
    private const string BlobName = "GameSave";
    private const int TooLarge = 413;
    private static readonly Logger _log = Logger.For<SaveStateManager>();
    private readonly Dictionary<string, StorageUrl> _readUrls = [];
    private readonly Dictionary<string, StorageUrl> _writeUrls = [];
    private readonly Dictionary<string, StorageUrl> _archiveUrls = [];

    public ITimeProvider TimeProvider => timeProvider;

    /// <summary>Requests the URLs of all saves at once.</summary>
    public async Task<bool> Init(IReadOnlyList<string> blobNames)
    {
        // Read once, so the archive URLs keep the day on which Init ran, even if the game is still
        // running after midnight.
        var today = timeProvider.GetGameTime();
        var wishes = new List<(Dictionary<string, StorageUrl> Urls, string Name, DesiredUrl Url)>();
        foreach (string name in blobNames)
        {
            wishes.Add((_readUrls, name, new(SignedUrlAction.Get, BlobName, name)));
            wishes.Add((_writeUrls, name, new(SignedUrlAction.Post, BlobName, name)));
            string archive = string.Create(CultureInfo.InvariantCulture, $"{name}-Archive-{today.Year}-{today.Month}-{today.Day}");
            // Stored under the plain name, not the dated one, so that Archive finds the URL with
            // the same key that Save uses.
            wishes.Add((_archiveUrls, name, new(SignedUrlAction.Post, BlobName, archive)));
        }

        var reply = await storageManager.GetSignedUrls([.. wishes.Select(wish => wish.Url)]);
        if (!reply.Successful)
        {
            _log.Error($"Failed to fetch a storage url {reply.ErrorCode}");
            return false;
        }

        // The indexer finds every wish, because GetSignedUrls turns a reply with too few URLs into
        // an error. The dictionaries change only after that check, so a failed request leaves them
        // as they were.
        foreach (var (urls, name, url) in wishes)
        {
            urls[name] = reply.StorageUrls[url];
        }

        return true;
    }

    public Task<bool?> ValidateSession() => storageManager.ValidateSession();

    public async Task<SaveStateFetchResult> Fetch(string blobName)
    {
        if (!_readUrls.TryGetValue(blobName, out var url))
        {
            _log.Error($"Wanted to read {blobName} but had no signed url available");
            return new();
        }

        var response = await ServiceLocator.Requests.Get(url.FullUrl, retry: true, binaryResponse: true, fourOhThreeIsFine: true);
        if (!response.Success)
        {
            _log.Error($"Request failed fetching {blobName} - {response.Error} : {url.UrlWithoutSignature}");
            return new();
        }

        // The request above accepts this status, and here it means that there is no save yet: the
        // result is successful with a null state. The plain new() used for failures leaves
        // Successful false, so the two can't be confused.
        if (response.StatusCode == 403)
        {
            return new() { Successful = true };
        }

        try
        {
            // Saves are never empty. An empty answer is incomplete, and must not be treated as a new player.
            return response.Bytes.Length == 0
                ? throw new InvalidDataException("The save is empty")
                : new() { Successful = true, State = SaveState.Parser.ParseFrom(response.Bytes) };
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidDataException)
        {
            _log.Error($"Caught parse error {e.Message}");
            return new();
        }
    }

    public async Task<bool> Save(string blobName, byte[] payload)
    {
        var response = await Upload(_writeUrls, blobName, payload);
        // A null response means that no URL was available. Upload has already logged that, so it
        // isn't counted, and the method still returns false because null doesn't match the pattern
        // below.
        if (response is { Success: false })
        {
            if (response.StatusCode == TooLarge)
            {
                DiskTrouble.ReportRefusedSave();
            }

            Stats.Count(StatsAction.save_state_failed, (StatsProp.error, response.Error), (StatsProp.error_details, response.RawText));
        }

        return response is { Success: true };
    }

    public async Task<bool> Archive(string blobName, byte[] payload) => await Upload(_archiveUrls, blobName, payload) is { Success: true };

    private async Task<HttpResponse?> Upload(Dictionary<string, StorageUrl> urls, string blobName, byte[] payload)
    {
        if (!urls.TryGetValue(blobName, out var url))
        {
            _log.Error($"Wanted to save {blobName} but had no signed url available");
            return null;
        }

        // UnsafeWrap shares the caller's array instead of copying it. That works because
        // ToByteArray copies the payload into the request body before the first await, so the
        // caller may change the array once the task has been returned. FromDateTime throws unless
        // the game time is in UTC.
        var state = new SaveState
        {
            ApplicationVersion = applicationVersion,
            LastModified = Timestamp.FromDateTime(timeProvider.GetGameTime()),
            PayLoad = UnsafeByteOperations.UnsafeWrap(payload),
        };
        var response = await ServiceLocator.Requests.Execute(url, state.ToByteArray());
        if (!response.Success)
        {
            _log.Error($"Failed to post to signed url {blobName} {url.UrlWithoutSignature} - {response.Error}");
        }

        return response;
    }
}
