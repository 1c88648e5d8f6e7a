namespace Studio.Engine;

/// <summary>What a repeated movement does when it begins anew.</summary>
public enum LoopKind
{
    /// <summary>The tween jumps back to its start.</summary>
    Restart,

    /// <summary>The tween goes back the way it came.</summary>
    Yoyo,

    /// <summary>The tween goes on from where it has arrived.</summary>
    Incremental,
}
