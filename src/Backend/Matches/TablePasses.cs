using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Creates the addresses and the chat pass with which a player can use a match's file and chat room. They are cached for a day, because games request
/// their matches again and again.
/// </summary>
internal sealed class TablePasses(RoomPasses rooms, SignedUrls urls)
{
    private const int SecondsPerDay = 86_400;
    private const long MaxBytes = 64 << 20;

    /// <summary>The memory for a cache entry, without its texts.</summary>
    private const int EntryBytes = 300;

    private readonly ConcurrentDictionary<(long SessionId, string MatchId, string Address, long Day), byte[]> _passes = [];
    private long _bytes;

    /// <summary>Returns the key of a match's file, which belongs to the first player of the match.</summary>
    public static BlobKey FileOf(string matchId, long ownerId) => new(ownerId, "Match", matchId);

    public static string RoomOf(string matchId) => "match-" + matchId;

    /// <summary>Returns the addresses and the pass as a JSON object.</summary>
    /// <param name="ownerId">The first player of the match, who owns its file.</param>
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

            // The client supplies the address, so its length must count.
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
