/*
 * Shows a ladder prize as unclaimed, ready or claimed, and opens it on request. Setup must run
 * first, since the other methods read the dialog and reward it stores. A click on claim goes to
 * the dialog, which calls Open through its current rung and then closes.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A prize on a rung of the win streak's ladder.</summary>
public sealed class WinStreakLadderRewardUI : Component
{
    public SceneObject NonClaimedContainer = null!;
    public SceneObject ClaimedContainer = null!;
    public SceneObject ReadyForClaimContainer = null!;

    /// <summary>The labels for the prize's amount.</summary>
    public List<TextLabel> Amounts = [];

    private WinStreakLadderReward _reward = null!;
    private WinStreakLadderDialog _dialog = null!;

    public void Setup(WinStreakLadderDialog dialog, WinStreakLadderReward reward, int currentWinStreak, bool matchWon)
    {
        (_dialog, _reward) = (dialog, reward);
        Amounts.SafeSetText(StringUtils.FormatNumber(reward.Rewards.Sum(grant => grant.GrantAmount)));
        bool isReady = matchWon && reward.TargetWinStreak == currentWinStreak && dialog.Prize.Count > 0;
        ReadyForClaimContainer.SetActive(isReady);
        // A reached rung that isn't ready counts as claimed: after losing a streak of 5, the rung
        // at 5 shows as claimed and the one at 10 as unclaimed.
        ClaimedContainer.SetActive(!isReady && reward.TargetWinStreak <= currentWinStreak);
        NonClaimedContainer.SetActive(reward.TargetWinStreak > currentWinStreak);
    }

    /// <summary>Shows the prize, which the player has already received.</summary>
    public Task Open() => _reward.IsChest
        ? ChestOverlayDialog.Display(_reward.ChestType, _dialog.Prize, systemDialog: false)
        : IAPCelebrationDialog.Display(_dialog.Prize, isSystemDialog: false);

    private Task ClaimButtonClick() => _dialog.ShowPrize();
}
