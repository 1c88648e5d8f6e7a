namespace Studio.Engine;

/// <summary>What a repeated movement does when it begins anew.</summary>
public enum LoopKind
{
    /// <summary>It jumps back to its start.</summary>
    Restart,

    /// <summary>It goes back the way it came.</summary>
    Yoyo,

    /// <summary>It goes on from where it has arrived.</summary>
    Incremental,
}
