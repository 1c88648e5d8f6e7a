using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>What the cloud answered: a save, none yet, or a failure to tell which.</summary>
public sealed class SaveStateFetchResult
{
    /// <summary>Null when nothing is stored.</summary>
    public SaveState? State { get; init; }

    public bool Successful { get; init; }
}
