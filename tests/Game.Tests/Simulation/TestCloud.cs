/*
 * Keeps cloud saves in memory and lets tests delay or fail access to them. Devices that get a
 * manager from Connect share the Blobs dictionary, so one sees what another uploaded. The switches
 * are read during each request, so a test can change them while a device is running.
 */
using Studio.Services.CloudSave;

namespace Studio.Game.Tests;

/// <summary>The cloud saves of one account, which can be made to fail.</summary>
internal sealed class TestCloud
{
    private const string BlobName = "PlayerState-11";

    public Dictionary<string, byte[]> Blobs { get; } = [];

    public bool FetchFails { get; set; }

    public bool IsSessionValid { get; set; } = true;

    public bool SaveFails { get; set; }

    /// <summary>Number of uploads that were started, including backup copies.</summary>
    public int Uploads { get; private set; }

    /// <summary>If set, each upload waits for the returned task.</summary>
    public Func<Task>? Delay { get; set; }

    public SaveState? State
    {
        // Parses the bytes anew on each read, so changing the returned object doesn't change the
        // stored save. It is null until a save exists.
        get => Blobs.TryGetValue(BlobName, out byte[]? bytes) ? SaveState.Parser.ParseFrom(bytes) : null;
        set => Blobs[BlobName] = Google.Protobuf.MessageExtensions.ToByteArray(value);
    }

    public ISaveStateManager Connect(string version) => new Connection(this, version);

    private sealed class Connection(TestCloud cloud, string version) : MemorySaveStateManager(cloud.Blobs, version, ServiceLocator.Time)
    {
        public override Task<bool?> ValidateSession() => Task.FromResult<bool?>(cloud.IsSessionValid);

        /// <summary>
        /// A failed fetch is reported as an empty result and not as an exception.
        /// </summary>
        public override Task<SaveStateFetchResult> Fetch(string blobName) =>
            cloud.FetchFails ? Task.FromResult(new SaveStateFetchResult()) : base.Fetch(blobName);

        public override async Task<bool> Save(string blobName, byte[] payload)
        {
            // Counted before waiting and failing, so hanging and refused uploads are included.
            cloud.Uploads++;
            if (cloud.Delay is not null)
            {
                await cloud.Delay();
            }

            // SaveFails is read after the delay. If it is set, the stored blob stays untouched.
            return !cloud.SaveFails && await base.Save(blobName, payload);
        }
    }
}
