using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Gives a player what opens the files and the chat room of a match. A game asks for its matches again and again, so a pass is made once
/// a day, not each time.
/// </summary>
internal sealed class TablePasses(RoomPasses rooms, SignedUrls urls)
{
    private const int SecondsPerDay = 86_400;
    private const long MaxBytes = 64 << 20;

    /// <summary>What an entry takes beside its texts.</summary>
    private const int EntryBytes = 300;

    private readonly ConcurrentDictionary<(long SessionId, string MatchId, string Address, long Day), byte[]> _passes = [];
    private long _bytes;

    /// <summary>Where a match's file is kept: with the first player at the table.</summary>
    public static BlobKey FileOf(string matchId, long ownerId) => new(ownerId, "Match", matchId);

    public static string RoomOf(string matchId) => "match-" + matchId;

    /// <summary>Gives the JSON object.</summary>
    /// <param name="ownerId">The player whose files the match's are, the first at the table.</param>
    public ReadOnlyMemory<byte> Find(string matchId, long ownerId, SocialCall call)
    {
        return _passes.GetOrAdd((call.Player.SessionId, matchId, call.Body.Address, call.Now / SecondsPerDay), _ =>
        {
            byte[] pass = RawJson.Write(new JsonObject
            {
                ["ReadStorageURL"] = MakeUrl("Get"),
                ["WriteStorageURL"] = MakeUrl("Post"),
                ["ChatRoomConfiguration"] = rooms.Make(call.PlayerId, new(RoomOf(matchId), "GameRoom")),
            });

            // Whoever asks chooses the address that stands in it.
            int size = pass.Length + (call.Body.Address.Length * sizeof(char)) + EntryBytes;
            if (Interlocked.Add(ref _bytes, size) > MaxBytes)
            {
                _passes.Clear();
                _bytes = size;
            }

            return pass;
        });

        JsonObject MakeUrl(string action)
        {
            var blob = FileOf(matchId, ownerId);
            var (url, expiresOn) = urls.Make(call.Body.Address, blob, isForWriting: action == "Post", call.Player.SessionId);
            return new()
            {
                ["Action"] = action,
                ["FullUrl"] = url,
                ["BlobName"] = blob.Name,
                ["BlobId"] = blob.Id,
                ["ExpiresOn"] = expiresOn.ToUnixTimeSeconds(),
            };
        }
    }
}
