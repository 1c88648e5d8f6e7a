using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>The result of loading a save from the cloud: a save, no save yet, or a failure.</summary>
public sealed class SaveStateFetchResult
{
    /// <summary>Null if there is no save.</summary>
    public SaveState? State { get; init; }

    public bool Successful { get; init; }
}
