namespace Studio.Game;

/// <summary>The player's saves in the cloud, each under the name of its blob.</summary>
public interface ISaveStateManager
{
    /// <summary>The clock that saves are stamped with, here and on the device.</summary>
    ITimeProvider TimeProvider { get; }

    /// <summary>Whether no other device has taken over the player's saves since the start; null when nobody answers.</summary>
    Task<bool?> ValidateSession();

    Task<SaveStateFetchResult> Fetch(string blobName);

    /// <summary>Stores a payload, stamped with the current time; tells whether it arrived.</summary>
    Task<bool> Save(string blobName, byte[] payload);

    /// <summary>Stores a payload as the day's spare copy.</summary>
    Task<bool> Archive(string blobName, byte[] payload);
}
