using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The chest for one tier of a season, with the required points and the rewards.</summary>
public sealed class SeasonalAchievementReward : Component
{
    /// <summary>"default", "claim" or "complete".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>"0", "1" or "2" for the tier's chest, or "gems".</summary>
    public StateSwitch ChestStateSwitch = null!;
    public TextLabel? GoalAmtLabel;
    public List<RewardLineItem> RewardItems = [];

    public void Setup(int tier, string state, int points, IList<Grant> rewards)
    {
        StateSwitch.State = state;
        ChestStateSwitch.State = SeasonalAchievementsManager.ShowsGems ? "gems" : tier.ToString(CultureInfo.InvariantCulture);
        GoalAmtLabel.SafeSetText(StringUtils.FormatNumber(points));
        RewardLineItem.RenderAll(RewardItems, rewards);
    }

    /// <summary>Places the chest on the progress bar, at the given fraction of its width.</summary>
    public void PlaceAt(float part)
    {
        Transform.AnchorMin = Transform.AnchorMin with { X = part };
        Transform.AnchorMax = Transform.AnchorMax with { X = part };
    }
}
