using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's row on a league's leaderboard.</summary>
public sealed class LeagueLeaderboardCell : BaseLeagueItem
{
    /// <summary>How far the name moves up to make space for the note.</summary>
    private const float NameShift = 18;

    /// <summary>The visible part of the row, which can be hidden without changing the layout.</summary>
    public CanvasGroup Content = null!;
    public TextLabel RankLabel = null!;

    /// <summary>The medal of the first three places.</summary>
    public Picture Medal = null!;
    public PlayerProfileWidget PlayerProfile = null!;

    /// <summary>A second line below the name.</summary>
    public TextLabel Note = null!;
    public TextLabel ScoreLabel = null!;
    public Picture ScoreIcon = null!;
    public SceneObject MeBackground = null!;
    public SceneObject StayBackground = null!;
    public SceneObject PromotionBackground = null!;
    public SceneObject DemotionBackground = null!;
    public SceneObject? PromotionIcon;
    public SceneObject? DemotionIcon;

    /// <summary>The prize for the rank.</summary>
    public SceneObject? RewardContainer;
    public Picture? RewardImage;
    public TextLabel? RewardLabel;

    public override void SetData(LeagueRow row)
    {
        var member = row.Member!;
        bool isMe = member.PlayerId == GameState.Player.Id;
        Content.Alpha = 1;
        Content.Transform.AnchoredPosition = default;
        MeBackground.SetActive(isMe);
        StayBackground.SetActive(!isMe && row.Zone == LeagueZone.Stay);
        PromotionBackground.SetActive(!isMe && row.Zone == LeagueZone.Promotion);
        DemotionBackground.SetActive(!isMe && row.Zone == LeagueZone.Demotion);
        PromotionIcon.SafeSetActive(row.Zone == LeagueZone.Promotion);
        DemotionIcon.SafeSetActive(row.Zone == LeagueZone.Demotion);
        RankLabel.Text = StringUtils.FormatNumber(member.Rank + 1);
        UIUtils.ShowMedal(Medal, RankLabel, member.Rank + 1);
        SetScore(member.Score);
        UIUtils.ShowPrize(row.Prize, RewardContainer, RewardImage, RewardLabel);
        if (RewardContainer is not null)
        {
            // Without a prize, the name can use its space.
            var (name, prize) = (PlayerProfile.NameLabel!.Transform, RewardContainer.Transform);
            name.OffsetMax = name.OffsetMax with { X = RewardContainer.ActiveSelf ? prize.OffsetMin.X : prize.OffsetMax.X };
        }

        if (isMe)
        {
            PlayerProfile.SetupAsMe();
        }
        else
        {
            PlayerProfile.Setup(member.PlayerId);
        }
    }

    /// <param name="text">The note, or an empty string to hide it. Without a note, the name is vertically centred.</param>
    public void SetNote(string text)
    {
        Note.Text = text;
        Note.SceneObject.SetActive(text.Length > 0);
        var name = PlayerProfile.NameLabel!.Transform;
        name.AnchoredPosition = name.AnchoredPosition with { Y = text.Length > 0 ? NameShift : 0 };
    }

    public void SetScore(int score) => ScoreLabel.Text = StringUtils.FormatNumber(score);
}
