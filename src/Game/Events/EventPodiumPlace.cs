using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the first three places on a podium, with its player and prize.</summary>
public sealed class EventPodiumPlace : Component
{
    public PlayerProfileWidget Player = null!;
    public TextLabel ScoreLabel = null!;

    /// <summary>Shown while no player has this place.</summary>
    public Picture Medal = null!;

    /// <summary>The small medal next to the player's picture.</summary>
    public Picture SmallMedal = null!;
    public SceneObject Prize = null!;
    public TextLabel GemLabel = null!;

    private long _shown = -1;

    internal void Show(int rank, EventLeaderboardMember? member, IEnumerable<Grant>? prize, Func<int, string> formatScore)
    {
        UIUtils.ShowMedal(Medal, ScoreLabel, rank + 1);
        SmallMedal.Sprite = Medal.Sprite;
        Player.SafeSetActive(member is not null);
        SmallMedal.SafeSetActive(member is not null);
        Medal.SafeSetActive(member is null);
        ScoreLabel.SafeSetActive(member is not null);
        ScoreLabel.Text = member is null ? "" : formatScore(member.Score);
        Prize.SetActive(prize is not null);
        GemLabel.Text = StringUtils.FormatNumber(prize?.Sum(grant => grant.GrantAmount) ?? 0);
        if (member is not null && _shown != member.PlayerId)
        {
            _shown = member.PlayerId;
            Player.Setup(_shown);
        }
    }
}
