using Studio.Engine;

namespace Studio.Game;

/// <summary>One round on the scoreboard: what each side scored in it.</summary>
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

    /// <param name="distance">How many rounds from the current one: below 0 for those that are over.</param>
    /// <param name="hasOpponent">Nobody is waited for where the player is alone.</param>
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

    /// <summary>One player's half of the row.</summary>
    /// <param name="ScoreLabel">His score of the round.</param>
    /// <param name="ScoreMarker">Where flying points aim at.</param>
    /// <param name="Zomper">Shown for a bust.</param>
    public readonly record struct Side(TextLabel ScoreLabel, RectTransform ScoreMarker, SceneObject Zomper)
    {
        /// <summary>Shows a turn, or nothing when there was none.</summary>
        public void Show(MatchGameStateTurn? turn)
        {
            ScoreLabel.Text = turn is { Score: not 0 } ? StringUtils.FormatNumber(turn.Score) : "";
            Zomper.SetActive(turn is { Score: 0 });
        }

        /// <summary>The turn is still to come.</summary>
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
