using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a reward, which can fly from there to where it is counted.</summary>
public interface IRewardView
{
    /// <summary>What is shown.</summary>
    Grant? Grant { get; }

    RectTransform Transform { get; }
}
