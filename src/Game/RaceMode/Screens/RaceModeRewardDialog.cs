using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the prize of a round.</summary>
public sealed class RaceModeRewardDialog : BaseDialog<DialogParams>
{
    /// <summary>The chests of the tiers, in order.</summary>
    private static readonly string[] _chests = ["wood", "wood", "silver", "gold", "royal"];

    public TextLabel NameText = null!;
    public Picture ChestIcon = null!;

    /// <summary>The views of the rewards. There must be enough for the largest prize.</summary>
    public List<RewardLineItem> Items = [];

    public static Task<bool> Display() => new DialogParams(nameof(RaceModeRewardDialog)) { Result = true }.Open();

    protected override void Show()
    {
        var state = RaceModeManager.GetState();
        var tier = state.GetTier();
        NameText.Text = Loc.alize("race_mode_reward_body", "amt", StringUtils.FormatNumber(tier.Goal));
        ChestIcon.SafeSetSprite("icons/chest-" + _chests[Math.Clamp(state.TierIndex, 0, _chests.Length - 1)]);
        RewardLineItem.RenderAll(Items, tier.Rewards);
    }
}
