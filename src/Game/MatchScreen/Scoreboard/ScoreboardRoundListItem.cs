using Studio.Engine;

namespace Studio.Game;

/// <summary>A round on the scoreboard, with both players' scores.</summary>
public sealed class ScoreboardRoundListItem : Component
{
    public StateSwitch StateSwitch = null!;
    public TextLabel RoundLabel = null!;
    public TextLabel PlayerScore = null!;
    public TextLabel OpponentScore = null!;
    public SceneObject PlayerZomper = null!;
    public SceneObject OpponentZomper = null!;
    public RectTransform PlayerMarker = null!;
    public RectTransform OpponentMarker = null!;

    public Side PlayerInfo => new(PlayerScore, PlayerMarker, PlayerZomper);

    public Side OpponentInfo => new(OpponentScore, OpponentMarker, OpponentZomper);

    /// <param name="distance">The number of rounds after the current one; negative for past rounds.</param>
    /// <param name="hasOpponent">False for matches without an opponent, so that nobody is shown as still to play.</param>
    public void Show(ScoreboardRounds.Row row, int distance, bool hasOpponent)
    {
        StateSwitch.SetState(distance < 0 ? "prev" : distance == 0 ? "current" : "next");
        PlayerInfo.Show(row.Player);
        OpponentInfo.Show(row.Opponent);
        if (distance == 0 && row.Player is null)
        {
            PlayerInfo.ShowWaiting();
        }

        if (distance == 0 && row.Opponent is null && hasOpponent)
        {
            OpponentInfo.ShowWaiting();
        }
    }

    /// <summary>One player's side of the row.</summary>
    /// <param name="ScoreLabel">The player's score in the round.</param>
    /// <param name="ScoreMarker">The target of flying points.</param>
    /// <param name="Zomper">Shown for a bust.</param>
    public readonly record struct Side(TextLabel ScoreLabel, RectTransform ScoreMarker, SceneObject Zomper)
    {
        /// <summary>Shows a turn, or nothing if the turn is null.</summary>
        public void Show(MatchGameStateTurn? turn)
        {
            ScoreLabel.Text = turn is { Score: not 0 } ? StringUtils.FormatNumber(turn.Score) : "";
            Zomper.SetActive(turn is { Score: 0 });
        }

        /// <summary>Shows that the turn hasn't been played yet.</summary>
        public void ShowWaiting()
        {
            ScoreLabel.Text = "• • •";
            Zomper.SetActive(false);
        }

        public void ShowZomper()
        {
            ScoreLabel.Text = "";
            Zomper.SetActive(true);
        }
    }
}
