using Studio.Engine;

namespace Studio.Game;

/// <summary>A tier in the list of all tiers, with the prize for its first place.</summary>
public sealed class LeagueTierListItem : Component
{
    /// <summary>"prev", "current" or "next", relative to the player's tier.</summary>
    public StateSwitch StateSwitch = null!;
    public Picture Badge = null!;
    public TextLabel NameLabel = null!;
    public TextLabel MovesLabel = null!;
    public TextLabel PrizeLabel = null!;
    public SceneObject BonusPercentageContainer = null!;
    public TextLabel BonusPercentageLabel = null!;

    /// <summary>The place for the player's avatar.</summary>
    public RectTransform YouContainer = null!;

    public void Show(LeagueTier tier)
    {
        LeagueBadges.ShowBadge(Badge, tier.Id);
        NameLabel.Text = LeagueBadges.NameOf(tier.Id);
        MovesLabel.Text = tier.PromotionCount > 0
            ? Loc.alize("league_tier_rises", "count", StringUtils.FormatNumber(tier.PromotionCount))
            : Loc.alize("league_tier_top");
        PrizeLabel.Text = StringUtils.FormatNumber(tier.RewardStructure.GetRewardForPosition(0)?.Rewards.FirstOrDefault()?.GrantAmount ?? 0);
        BonusPercentageContainer.SetActive(tier.BonusRewardPercentage > 0);
        BonusPercentageLabel.Text = $"+{MathF.Round(tier.BonusRewardPercentage * 100)}%";
    }
}
