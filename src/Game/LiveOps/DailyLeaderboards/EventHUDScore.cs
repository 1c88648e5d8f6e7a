using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>At the end of a match: what the player had on the board of the day before it. The points fly in, and the player climbs.</summary>
public sealed class EventHUDScore : Component
{
    private const float CountSeconds = 0.5f;

    public CanvasGroup Group = null!;
    public Picture ScoreIcon = null!;
    public TextLabel AmountLabel = null!;
    public TextLabel PlaceLabel = null!;

    /// <summary>Shows the score and place from before the match, and lets it receive what the match has brought.</summary>
    /// <param name="before">The board as the match found it.</param>
    /// <param name="now">The player's line there as it is now.</param>
    /// <param name="from">Where the points fly from.</param>
    public async Task Receive(DailyBoardStand before, EventLeaderboardMember now, Vector3 from)
    {
        ScoreIcon.SafeSetSprite(before.Board.Icon);
        Show(before.Score, before.Rank);
        SceneObject.SetActive(true);
        Group.Alpha = 0;
        await Group.FadeTo(1, 0.3f).Ended;
        if (!IsDestroyed && ScoreIcon.Sprite is { } picture)
        {
            await PictureFlight.Send(SceneObject, picture, from, ScoreIcon.Transform.Position, 3, Bump, size: 76).Ended;
            AmountLabel.CountTo(before.Score, now.Score, CountSeconds, StringUtils.FormatNumber);
            PlaceLabel.Text = StringUtils.GetOrdinal(now.Rank + 1);
            if (now.Rank < before.Rank || before.Rank < 0)
            {
                PlaceLabel.Transform.LocalScale = new Vector3(1.6f);
                PlaceLabel.Transform.ScaleTo(1, CountSeconds).Ease(Ease.OutBack);
            }
        }
    }

    private void OnClicked() => DailyLeaderboardDialog.Display("match_end").WrapErrors();

    private void Show(int score, int rank)
    {
        AmountLabel.KillTweens();
        AmountLabel.Text = StringUtils.FormatNumber(score);
        PlaceLabel.Text = rank < 0 ? "" : StringUtils.GetOrdinal(rank + 1);
    }

    private void Bump()
    {
        ScoreIcon.Transform.KillTweens();
        ScoreIcon.Transform.LocalScale = new Vector3(1.35f);
        ScoreIcon.Transform.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }
}
