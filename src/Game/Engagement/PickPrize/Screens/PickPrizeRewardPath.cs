/*
 * Fills a fixed row of slots with the jackpots that the player can still reach.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The jackpots that lie ahead.</summary>
public sealed class PickPrizeRewardPath : Component
{
    public List<PickPrizeStageItem> Jackpots = [];

    /// <param name="next">Those of the run after the current one.</param>
    public void Setup(bool next)
    {
        var game = ServiceLocator.PickPrize;
        // The next run starts at stage 0, so all its jackpots lie ahead. At stage 5, jackpots at
        // 3, 6 and 9 leave 6 and 9 for the first two slots.
        int current = next ? 0 : game.GetState().Stage;
        var ahead = game.GetJackpotPeekRewards(next).Where(jackpot => jackpot.Key >= current).ToList();
        for (int i = 0; i < Jackpots.Count; i++)
        {
            // Spare slots are hidden; jackpots beyond the last slot aren't shown.
            Jackpots[i].SceneObject.SetActive(i < ahead.Count);
            if (i < ahead.Count)
            {
                Jackpots[i].Setup(ahead[i].Key, -1, isJackpot: true, ahead[i].Value);
            }
        }
    }
}
