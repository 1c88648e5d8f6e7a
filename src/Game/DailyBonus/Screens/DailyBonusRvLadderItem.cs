using Studio.Engine;

namespace Studio.Game;

/// <summary>The free gift, or a step of the ladder.</summary>
public sealed class DailyBonusRvLadderItem : Component
{
    /// <summary>"active" and "cooldown" for the free gift; "current", "claimed" and "next" for steps.</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>"last" and "not_last".</summary>
    public StateSwitch? LastItemStateSwitch;
    public RectTransform RewardIcon = null!;
    public TextLabel RewardAmountLabel = null!;

    /// <summary>The time until the next free gift.</summary>
    public TextLabel? Timer;

    private Action<int>? _onSelected;

    /// <summary>The index of the step, or <see cref="DailyBonusRvLadder.FreeIndex"/>.</summary>
    public int RewardIndex { get; private set; }

    public void Setup(Grant reward, int index, Action<int> onSelected)
    {
        (RewardIndex, _onSelected) = (index, onSelected);
        RewardAmountLabel.SceneObject.SetActive(reward.GrantType == GrantType.ResourceGrant);
        RewardAmountLabel.Text = "x" + StringUtils.FormatNumber(reward.GrantAmount);
        ServiceLocator.UI.SetIcon(RewardIcon, reward).WrapErrors();
    }

    private void OnClicked() => _onSelected?.Invoke(RewardIndex);
}
