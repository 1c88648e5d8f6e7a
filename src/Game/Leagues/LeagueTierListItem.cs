using Studio.Engine;

namespace Studio.Game;

/// <summary>A tier on the ladder, with what its first place wins.</summary>
public sealed class LeagueTierListItem : Component
{
    /// <summary>"prev", "current" or "next", as seen from the player's tier.</summary>
    public StateSwitch StateSwitch = null!;
    public Picture Badge = null!;
    public TextLabel NameLabel = null!;
    public TextLabel MovesLabel = null!;
    public TextLabel PrizeLabel = null!;
    public SceneObject BonusPercentageContainer = null!;
    public TextLabel BonusPercentageLabel = null!;

    /// <summary>Where the player's face stands.</summary>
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
