/*
 * Draws one row of a league's table from a LeagueRow. SetData sets every part again, switching
 * parts off as well as on, so a cell can be filled repeatedly with different players. SetScore is
 * public, so the number can also be changed alone, without loading the profile again.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A player in a league's table.</summary>
public sealed class LeagueLeaderboardCell : BaseLeagueItem
{
    /// <summary>
    /// Indexed by the rank counted from 0. Its length also decides where medals end and numbers
    /// begin.
    /// </summary>
    private static readonly string[] _medals = ["icons/1st-place-medal", "icons/2nd-place-medal", "icons/3rd-place-medal"];

    /// <summary>All that is seen; the rest is the row's room.</summary>
    public CanvasGroup Content = null!;
    public TextLabel RankLabel = null!;

    /// <summary>For the first three.</summary>
    public Picture Medal = null!;
    public PlayerProfileWidget PlayerProfile = null!;
    public TextLabel ScoreLabel = null!;
    public Picture ScoreIcon = null!;
    public SceneObject MeBackground = null!;
    public SceneObject StayBackground = null!;
    public SceneObject PromotionBackground = null!;
    public SceneObject DemotionBackground = null!;
    public SceneObject? PromotionIcon;
    public SceneObject? DemotionIcon;

    /// <summary>What the place wins.</summary>
    public SceneObject? RewardContainer;
    public Picture? RewardImage;
    public TextLabel? RewardLabel;

    /// <summary>
    /// The row must have a member; without one this fails at the first use of it.
    /// </summary>
    public override void SetData(LeagueRow row)
    {
        var member = row.Member!;
        bool isMe = member.PlayerId == GameState.Player.Id;
        // Brings the content back to full opacity and its resting place, whatever moved or faded
        // it before.
        Content.Alpha = 1;
        Content.Transform.AnchoredPosition = default;
        MeBackground.SetActive(isMe);
        // The player's own background takes precedence over the zone's, so at most one of the four
        // is on. The two icons below don't look at isMe, so the player still sees a promotion or
        // demotion on their own row.
        StayBackground.SetActive(!isMe && row.Zone == LeagueZone.Stay);
        PromotionBackground.SetActive(!isMe && row.Zone == LeagueZone.Promotion);
        DemotionBackground.SetActive(!isMe && row.Zone == LeagueZone.Demotion);
        PromotionIcon.SafeSetActive(row.Zone == LeagueZone.Promotion);
        DemotionIcon.SafeSetActive(row.Zone == LeagueZone.Demotion);
        ShowRank(member.Rank);
        SetScore(member.Score);
        ShowPrize(row.Prize);
        if (isMe)
        {
            PlayerProfile.SetupAsMe();
        }
        else
        {
            PlayerProfile.Setup(member.PlayerId);
        }
    }

    public void SetScore(int score) => ScoreLabel.Text = LeagueTable.Format(score);

    private void ShowRank(int rank)
    {
        // Ranks 0 to 2 show a medal, and from 3 on a number takes its place: rank 3 reads as 4.
        Medal.SceneObject.SetActive(rank < _medals.Length);
        RankLabel.SceneObject.SetActive(rank >= _medals.Length);
        RankLabel.Text = LeagueTable.Format(rank + 1);
        if (rank < _medals.Length)
        {
            Medal.SafeSetSprite(_medals[rank]);
        }
    }

    private void ShowPrize(EventRewardTier? prize)
    {
        // A missing prize, an empty reward list or an empty icon name hides the whole container.
        // The amount below can therefore read the first reward without another check.
        bool isShown = prize is { Rewards.Count: > 0, IconPrefab.Length: > 0 };
        RewardContainer.SafeSetActive(isShown);
        if (isShown)
        {
            RewardImage.SafeSetSprite("icons/" + prize!.IconPrefab);
            RewardLabel.SafeSetText(prize.HideQuantity ? "" : LeagueTable.Format(prize.Rewards[0].GrantAmount));
        }
    }
}
