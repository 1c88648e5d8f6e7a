using Studio.Engine;

namespace Studio.Game;

/// <summary>The balloon of somebody in the race. It flies as high in its lane as the score is near the goal.</summary>
public sealed class RaceModePlayerBalloon : Component
{
    private const float FlightSeconds = 1;

    public PlayerProfileWidget ProfileWidget = null!;
    public TextLabel ScoreLabel = null!;

    private long _playerId;
    private float? _height;

    /// <summary>How far above the ground those without a win fly, so that what stands there doesn't cover them.</summary>
    public float RoomBelow { get; set; }

    /// <summary>Shows a player, or nothing where nobody flies.</summary>
    /// <param name="playerId">Whom.</param>
    /// <param name="setPosition">Flies where the score belongs.</param>
    public void Setup(long playerId, bool setPosition)
    {
        SceneObject.SetActive(playerId > 0);
        if (playerId <= 0)
        {
            return;
        }

        var race = RaceModeManager.GetState();
        int score = race.GetScore(playerId);
        ScoreLabel.Text = StringUtils.FormatNumber(score);
        if (_playerId != playerId)
        {
            _playerId = playerId;
            if (playerId == GameState.Player.Id)
            {
                ProfileWidget.SetupAsMe();
            }
            else
            {
                ProfileWidget.Setup(playerId);
            }
        }

        if (setPosition)
        {
            FlyTo((float)score / Math.Max(1, race.GetGoalScore()));
        }
    }

    private void FlyTo(float part)
    {
        float lane = SceneObject.Parent!.Transform.Height;
        float height = RoomBelow + (part * (lane - RoomBelow));
        if (_height == height)
        {
            return;
        }

        Transform.KillTweens();
        Transform.AnchoredPosition = new(0, (_height ?? 0) - (lane / 2));
        _height = height;
        Transform.MoveTo(new(0, height - (lane / 2)), FlightSeconds).Ease(Ease.InOutQuad);
    }
}
