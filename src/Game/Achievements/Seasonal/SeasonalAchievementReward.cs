using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The chest of one tier of a season: what it takes, and what it holds.</summary>
public sealed class SeasonalAchievementReward : Component
{
    /// <summary>"default", "claim" or "complete".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>"0", "1" and "2" by the tier, or "gems".</summary>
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

    /// <summary>Stands where the bar is that full.</summary>
    public void PlaceAt(float part)
    {
        Transform.AnchorMin = Transform.AnchorMin with { X = part };
        Transform.AnchorMax = Transform.AnchorMax with { X = part };
    }
}
