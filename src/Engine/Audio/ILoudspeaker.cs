namespace Studio.Engine;

/// <summary>An audio output that requests samples at its own pace.</summary>
internal interface ILoudspeaker : IDisposable
{
    /// <summary>True if no output is plugged in, or the sound server is gone.</summary>
    bool IsSilent { get; }

    /// <summary>True if it hasn't requested samples for a while, for example because the system has suspended it.</summary>
    bool IsStuck => false;
}
