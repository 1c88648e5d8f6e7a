/*
 * Shows one round and marks it if the player leads. Setup clears the row, after which the playing
 * and score setters can come in either order for the two players, because each new score repeats
 * the comparison.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A round in a list, with the scores and word counts of both players.</summary>
public sealed class RoundListItem : Component
{
    /// <summary>
    /// Lies below 0, so that a score of 0 still counts as played.
    /// </summary>
    private const int None = -1;

    /// <summary>"current_round", "previous_round" or "default".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>"no_score", "playing" or "has_score".</summary>
    public StateSwitch PlayerStateSwitch = null!;
    public StateSwitch OpponentStateSwitch = null!;
    public TextLabel PlayerScoreLabel = null!;
    public TextLabel PlayerWordsLabel = null!;
    public TextLabel OpponentScoreLabel = null!;
    public TextLabel OpponentWordsLabel = null!;

    /// <summary>Shown if the player's score is higher than the opponent's.</summary>
    public SceneObject PlayerHighestScore = null!;

    private int _playerScore = None;
    private int _opponentScore = None;

    public void Setup(int thisRound, int rowsRound)
    {
        _playerScore = _opponentScore = None;
        PlayerStateSwitch.State = OpponentStateSwitch.State = "no_score";
        // If rowsRound is 5, a thisRound of 5 is current, 4 is previous, and 3 or 6 is default.
        StateSwitch.State = rowsRound == thisRound ? "current_round" : rowsRound == thisRound + 1 ? "previous_round" : "default";
        UpdateHighestScore();
    }

    /// <summary>
    /// Changes only the displayed state; a score set earlier still counts in the comparison.
    /// </summary>
    public void SetPlayerPlaying() => PlayerStateSwitch.State = "playing";

    public void SetOpponentPlaying() => OpponentStateSwitch.State = "playing";

    public void SetPlayerScore(int score, int words)
    {
        _playerScore = score;
        Show(PlayerStateSwitch, PlayerScoreLabel, PlayerWordsLabel, score, words);
    }

    public void SetOpponentScore(int score, int words)
    {
        _opponentScore = score;
        Show(OpponentStateSwitch, OpponentScoreLabel, OpponentWordsLabel, score, words);
    }

    /// <summary>
    /// 300 against 250 shows the mark. A tie hides it, and so does an opponent without a score,
    /// however high the player's is.
    /// </summary>
    public void UpdateHighestScore() => PlayerHighestScore.SetActive(_opponentScore >= 0 && _playerScore > _opponentScore);

    /// <summary>
    /// The caller must store the score in its field first, because the comparison at the end reads
    /// the fields.
    /// </summary>
    private void Show(StateSwitch state, TextLabel scoreLabel, TextLabel wordsLabel, int score, int words)
    {
        state.State = "has_score";
        scoreLabel.Text = StringUtils.FormatNumber(score);
        wordsLabel.Text = Loc.alize("round_words", "num", StringUtils.FormatNumber(words));
        UpdateHighestScore();
    }
}
