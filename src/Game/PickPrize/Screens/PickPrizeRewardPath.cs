using Studio.Engine;

namespace Studio.Game;

/// <summary>The jackpots ahead.</summary>
public sealed class PickPrizeRewardPath : Component
{
    public List<PickPrizeStageItem> Jackpots = [];

    /// <param name="next">True for the run after the current one.</param>
    public void Setup(bool next)
    {
        var game = ServiceLocator.PickPrize;
        int current = next ? 0 : game.GetState().Stage;
        var ahead = game.GetJackpotPeekRewards(next).Where(jackpot => jackpot.Key >= current);
        Jackpots.ShowEach(ahead, (item, jackpot) => item.Setup(jackpot.Key, -1, isJackpot: true, jackpot.Value));
    }
}
