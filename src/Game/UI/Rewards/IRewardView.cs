using Studio.Engine;

namespace Studio.Game;

/// <summary>A view of a reward. The reward can fly from there to its purse.</summary>
public interface IRewardView
{
    /// <summary>The reward that is shown.</summary>
    Grant? Grant { get; }

    RectTransform Transform { get; }
}
