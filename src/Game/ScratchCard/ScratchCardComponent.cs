namespace Studio.Game;

/// <summary>What can be won on a scratch card, and what lies under its cover.</summary>
public sealed partial class ScratchCardComponent
{
    private const int Winners = 3;
    private const int MostTiles = 9;

    public static ScratchCardReward ChooseWinningPrize(Player player, IReadOnlyList<ScratchCardReward> rewards) =>
        rewards[PrizeDraw.Choose(player, rewards.Select(reward => reward.Chance))];

    /// <summary>The tiles: the prize three times, another one twice, and others once each.</summary>
    public List<ScratchCardReward> GetScratchCardRewardsDisplay(ScratchCardReward winner)
    {
        // Two prizes may read the same.
        List<ScratchCardReward> others = [.. Rewards.Where(reward => !ReferenceEquals(reward, winner))];
        others.Shuffle();
        return [.. Enumerable.Repeat(winner, Winners), .. others.Take(1), .. others.Take(MostTiles - Winners - 1)];
    }
}
