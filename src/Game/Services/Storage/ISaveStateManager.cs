namespace Studio.Game;

/// <summary>Stores the player's saves in the cloud, each under the name of its blob.</summary>
public interface ISaveStateManager
{
    /// <summary>The clock for the timestamps of saves, both in the cloud and on the device.</summary>
    ITimeProvider TimeProvider { get; }

    /// <summary>Returns false if another device has taken over the player's saves since the start, or null if the service doesn't answer.</summary>
    Task<bool?> ValidateSession();

    Task<SaveStateFetchResult> Fetch(string blobName);

    /// <summary>Stores a payload with the current time. Returns false if that fails.</summary>
    Task<bool> Save(string blobName, byte[] payload);

    /// <summary>Stores a payload as today's backup copy.</summary>
    Task<bool> Archive(string blobName, byte[] payload);
}
