/*
 * Shows one possible prize with its amount and icon, and keeps its grant for the IRewardView
 * interface; the dialog calls Setup on each new tile, and ShowWinningVisuals on the winning ones
 * at the reveal.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A tile under the cover of a scratch card.</summary>
public sealed class ScratchCardItemUI : Component, IRewardView
{
    private static readonly Logger _log = Logger.For<ScratchCardItemUI>();

    public TextLabel AmountText = null!;
    public Picture? RewardIcon;

    /// <summary>Lights up on the winning tiles.</summary>
    public SceneObject WinningVisuals = null!;

    public Grant? Grant { get; private set; }

    public void Setup(ScratchCardReward reward)
    {
        Grant = reward.Grant;
        AmountText.Text = StringUtils.FormatNumber(Grant.GrantAmount);
        WinningVisuals.SetActive(false);
        // Without an entity for the subject there is no icon to load, but the tile stays usable
        // and shows its amount.
        if (ET.Get(Grant.GrantSubjectId) is null)
        {
            _log.Error("failed to get ET for prize wheel item");
        }
        else
        {
            RewardIcon.SafeSetIcon(Grant).WrapErrors();
        }
    }

    public void ShowWinningVisuals()
    {
        WinningVisuals.SetActive(true);
        Transform.PunchScale(0.16f, 0.7f, vibrato: 5);
    }
}
