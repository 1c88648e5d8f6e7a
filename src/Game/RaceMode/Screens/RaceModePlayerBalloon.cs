using Studio.Engine;

namespace Studio.Game;

/// <summary>The balloon of the player or a rival. Its height in the lane shows how close they are to the goal.</summary>
public sealed class RaceModePlayerBalloon : Component
{
    private const float FlightSeconds = 1;

    public PlayerProfileWidget ProfileWidget = null!;
    public TextLabel ScoreLabel = null!;

    private long _playerId;
    private float? _height;

    /// <summary>The height for a score of 0, so that objects on the ground don't cover the balloon.</summary>
    public float RoomBelow { get; set; }

    /// <summary>Shows a player's balloon, or hides it if there is no player.</summary>
    /// <param name="playerId">The player's id; 0 for none.</param>
    /// <param name="setPosition">Whether the balloon should fly to the height of the current score.</param>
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
