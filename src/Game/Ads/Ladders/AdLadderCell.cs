using Studio.Engine;

namespace Studio.Game;

/// <summary>A step of a video ladder: its number, its rewards and its cost.</summary>
public sealed class AdLadderCell : Component
{
    public TextLabel Ranklabel = null!;
    public List<RewardLineItem> Rewards = [];

    /// <summary>"granted", "free", "w2e" or "locked".</summary>
    public StateSwitch CostSwitch = null!;

    private Action? _onClicked;

    public void Setup(int number, AdLadderTier tier, int next, Action onClicked)
    {
        _onClicked = onClicked;
        Ranklabel.Text = StringUtils.FormatNumber(number + 1);
        RewardLineItem.RenderAll(Rewards, tier.Grants);
        CostSwitch.State = number < next ? "granted" : number > next ? "locked" : tier.IsFree ? "free" : "w2e";
    }

    private void OnWatchAdClicked() => _onClicked?.Invoke();
}
