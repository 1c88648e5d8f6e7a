using System.Collections;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's points in the event of the week at the end of a match: first as they were, then with what the match has brought.</summary>
public sealed class EventScoreBadge : Component
{
    private const float FlightSeconds = 0.5f;

    public Picture Icon = null!;
    public TextLabel ScoreLabel = null!;

    /// <summary>Flies in for what was won.</summary>
    public Picture Piece = null!;

    private int _before;
    private int _now;

    /// <summary>The match has brought something.</summary>
    public bool HasNews => SceneObject.ActiveSelf && _now > _before;

    /// <param name="before">The points before the match.</param>
    public void Setup(int before)
    {
        var timed = WeekEventManager.Current;
        _before = before;
        _now = timed is { HasStarted: true } ? GameEventManager.GetScore(timed) : 0;
        SceneObject.SetActive(_now > before);
        if (timed is not null)
        {
            Icon.SafeSetSprite("icons/" + timed.Configuration.Presentation.HudIconPrefab);
            Piece.SafeSetSprite("icons/" + timed.Configuration.Presentation.HudIconPrefab);
        }

        Piece.SafeSetActive(false);
        ScoreLabel.Text = StringUtils.FormatNumber(before);
    }

    public IEnumerator Count()
    {
        var piece = Piece.Transform;
        var end = piece.AnchoredPosition;
        piece.AnchoredPosition = end + new Vector2(260, -420);
        Piece.SafeSetActive(true);
        yield return piece.MoveTo(end, FlightSeconds).Ease(Ease.InQuad);
        Piece.SafeSetActive(false);
        ScoreLabel.CountTo(_before, _now, 0.4f, number => StringUtils.FormatNumber((int)number));
        yield return Transform.ScaleTo(1.2f, 0.15f);
        yield return Transform.ScaleTo(1, 0.1f);
    }
}
