/*
 * Keeps each save as a serialized message in the dictionary given to the constructor, so managers
 * that share the dictionary see each other's saves. Save wraps the payload with the version and
 * the game time, and Fetch parses the stored bytes again.
 */
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>
/// Simulates the cloud in memory, for tests and tools that run without services. Devices that share its blobs use the same account.
/// </summary>
public class MemorySaveStateManager(IDictionary<string, byte[]> blobs, string applicationVersion, ITimeProvider timeProvider) : ISaveStateManager
{
    public ITimeProvider TimeProvider => timeProvider;

    public virtual Task<bool?> ValidateSession() => Task.FromResult<bool?>(true);

    /// <summary>
    /// An unknown blob name still gives a successful result, with a null state, so callers can tell
    /// a missing save from a failure.
    /// </summary>
    public virtual Task<SaveStateFetchResult> Fetch(string blobName) => Task.FromResult(new SaveStateFetchResult
    {
        State = blobs.TryGetValue(blobName, out byte[]? bytes) ? SaveState.Parser.ParseFrom(bytes) : null,
        Successful = true,
    });

    public virtual Task<bool> Save(string blobName, byte[] payload)
    {
        blobs[blobName] = new SaveState
        {
            ApplicationVersion = applicationVersion,
            LastModified = Timestamp.FromDateTime(timeProvider.GetGameTime()),
            PayLoad = ByteString.CopyFrom(payload),
        }.ToByteArray();
        return Task.FromResult(true);
    }

    public virtual Task<bool> Archive(string blobName, byte[] payload)
    {
        var now = timeProvider.GetGameTime();
        // Month and day aren't padded: on 5 March the name ends in "-3-5". A second archive on the
        // same day replaces the first. An override of Save also affects archives.
        return Save($"{blobName}-Archive-{now.Year}-{now.Month}-{now.Day}", payload);
    }
}
