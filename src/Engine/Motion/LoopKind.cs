namespace Studio.Engine;

/// <summary>What a looped tween does when it repeats.</summary>
public enum LoopKind
{
    /// <summary>The tween jumps back to its start.</summary>
    Restart,

    /// <summary>The tween goes back the way it came.</summary>
    Yoyo,

    /// <summary>The tween continues from where it has arrived.</summary>
    Incremental,
}
