/*
 * Answers the storage commands of games, for the player whose session makes the call. Creating a
 * storage session first calls away the player's open game, then replaces the player's row in
 * storage_sessions, so only the newest id passes IsCurrent. That row also holds the game session
 * that opened it, which Blobs.Write compares with the session in a signed address before it stores
 * a save.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Studio.Backend;

/// <summary>Decides which of a player's devices may save, and provides the addresses for the player's files.</summary>
internal sealed partial class StorageService(Database database, Sessions sessions, SignedUrls urls, Profiles profiles, TakeOvers takeOvers) : IJsonService
{
    private const int MaxUrls = 20;

    /// <summary>Storage sessions that are being opened, by the game sessions that have requested them.</summary>
    private readonly ConcurrentDictionary<long, Lazy<Task<string>>> _opening = [];

    public async Task<JsonObject> Answer(ServiceCall call)
    {
        var player = sessions.Require(call);
        return call.Action switch
        {
            "StorageSession" when call.Flag("ShouldCreate") => new() { ["SessionId"] = await Create(player) },
            "StorageSession" => new() { ["SessionValid"] = IsCurrent(player.PlayerId, call.Text("SessionId")) },
            "GenerateSignedUrl" => new() { ["Urls"] = SignUrls(player, call) },
            _ => throw new RefusedException(ErrorCodes.UnreadableRequest),
        };
    }

    /// <summary>
    /// Matches "PlayerState-3" and the daily copy "PlayerState-3-Archive-2024-5-17".
    /// BlobKey.IsArchive and the clean-up in Blobs recognise copies by the same "-Archive-", so
    /// these must change together.
    /// </summary>
    [GeneratedRegex(@"^PlayerState-\d+(-Archive-\d{4}-\d\d?-\d\d?)?$", RegexOptions.CultureInvariant)]
    private static partial Regex SaveId();

    /// <summary>Opens a storage session. If the game repeats its request while waiting, both requests get the same result.</summary>
    private async Task<string> Create(SessionOwner player)
    {
        try
        {
            // GetOrAdd can create a second Lazy when requests race, but only the stored one is
            // started, so Open runs once for them.
            return await _opening.GetOrAdd(player.SessionId, _ => new(() => Open(player))).Value;
        }
        finally
        {
            // Removed even after a failure, so that the next request tries again and doesn't get
            // the old result.
            _opening.TryRemove(player.SessionId, out _);
        }
    }

    /// <summary>
    /// Opens a storage session, which replaces the previous one. A game that the player has left open on another device first saves and closes its
    /// connection.
    /// </summary>
    private async Task<string> Open(SessionOwner player)
    {
        // Must come before the row is replaced, because from then on Blobs.Write refuses saves
        // from the other game's session.
        await takeOvers.CallAway(player.PlayerId);
        return await database.Change(connection =>
        {
            string id = Guid.NewGuid().ToString();
            connection.Run(
                "INSERT OR REPLACE INTO storage_sessions (player_id, session_id, opened_by) VALUES ($player, $id, $session)",
                ("$player", player.PlayerId), ("$id", id), ("$session", player.SessionId));
            return id;
        });
    }

    private bool IsCurrent(long playerId, string sessionId)
    {
        // If this game has been called away, CallAway now waits up to 45 seconds for its save, not
        // 5.
        takeOvers.NoteSaving(playerId);
        using var connection = database.Open();
        return connection.ReadNumber(
            "SELECT 1 FROM storage_sessions WHERE player_id = $player AND session_id = $id", ("$player", playerId), ("$id", sessionId)) is not null;
    }

    private JsonObject SignUrls(SessionOwner player, ServiceCall call)
    {
        long playerId = player.PlayerId;
        var signed = new JsonObject();
        foreach (var wanted in call.Parts("RequestedUrls").Take(MaxUrls))
        {
            string action = wanted.Text("Action");
            var blob = new BlobKey(playerId, wanted.Text("BlobName"), wanted.Text("BlobId"));
            string subject = wanted.Text("SubjectId");
            // Only reading a picture can lead to another player's file. For "Post" the subject is
            // merely returned, and the file stays the caller's own.
            if (action == "Get" && blob.Name == Picture.BlobName && long.TryParse(subject, out long owner))
            {
                blob = blob with { PlayerId = owner };
            }

            // One unacceptable entry refuses the whole request, including addresses already made
            // for earlier entries.
            if (action is not ("Get" or "Post") || !IsKnown(blob) || (blob.PlayerId != playerId && profiles.IsPictureHidden(blob.PlayerId)))
            {
                throw new RefusedException(ErrorCodes.UnreadableRequest);
            }

            var (url, expiresOn) = urls.Make(call.Address, blob, isForWriting: action == "Post", player.SessionId);
            string requestId = wanted.Text("UrlRequestId");
            signed[requestId] = new JsonObject
            {
                ["Action"] = action,
                ["UrlRequestId"] = requestId,
                ["FullUrl"] = url,
                ["BlobName"] = blob.Name,
                ["BlobId"] = blob.Id,
                ["SubjectId"] = subject,
                ["ExpiresOn"] = expiresOn.ToUnixTimeSeconds(),
                ["MetaData"] = new JsonObject(),
            };
        }

        return signed;
    }

    /// <summary>
    /// BlobEndpoint takes the name and id from the signed address without checking them again, so a
    /// new kind of file must be restricted here.
    /// </summary>
    private static bool IsKnown(BlobKey blob) => blob.Name switch
    {
        BlobKey.Save => SaveId().IsMatch(blob.Id),
        Picture.BlobName => blob.Id == Picture.BlobId,
        "LogFile" => blob.Id.Length <= 40,
        _ => false,
    };
}
