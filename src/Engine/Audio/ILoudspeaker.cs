namespace Studio.Engine;

/// <summary>Something that asks for samples at its own pace and plays them.</summary>
internal interface ILoudspeaker : IDisposable
{
    /// <summary>Nothing is plugged in that could be heard, or the machine's sound server is gone.</summary>
    bool IsSilent { get; }

    /// <summary>It has not asked for samples for a while, as when the machine has suspended it.</summary>
    bool IsStuck => false;
}
