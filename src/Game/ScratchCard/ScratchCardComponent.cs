namespace Studio.Game;

/// <summary>The possible prizes of a scratch card, and the tiles under its cover.</summary>
public sealed partial class ScratchCardComponent
{
    private const int Winners = 3;
    private const int MostTiles = 9;

    public static ScratchCardReward ChooseWinningPrize(Player player, IReadOnlyList<ScratchCardReward> rewards) =>
        rewards[PrizeDraw.Choose(player, rewards.Select(reward => reward.Chance))];

    /// <summary>Returns the tiles: the prize three times, another one twice, and the rest once each.</summary>
    public List<ScratchCardReward> GetScratchCardRewardsDisplay(ScratchCardReward winner)
    {
        // Compared by reference, because two prizes can have equal values.
        List<ScratchCardReward> others = [.. Rewards.Where(reward => !ReferenceEquals(reward, winner))];
        others.Shuffle();
        return [.. Enumerable.Repeat(winner, Winners), .. others.Take(1), .. others.Take(MostTiles - Winners - 1)];
    }
}
