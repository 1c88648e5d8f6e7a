using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the three best players of a season.</summary>
public sealed class LeaguePodiumPlace : Component
{
    public PlayerProfileWidget PlayerProfile = null!;
    public TextLabel ScoreLabel = null!;

    /// <param name="member">The player, or null to hide this place.</param>
    public void Show(EventLeaderboardMember? member)
    {
        SceneObject.SetActive(member is not null);
        if (member is not null)
        {
            PlayerProfile.Setup(member.PlayerId);
            ScoreLabel.Text = StringUtils.FormatNumber(member.Score);
        }
    }
}
