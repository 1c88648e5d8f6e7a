using Studio.Engine;

namespace Studio.Game;

/// <summary>One round in a list: the scores and words of both sides.</summary>
public sealed class RoundListItem : Component
{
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

    /// <summary>The player has more than the opponent.</summary>
    public SceneObject PlayerHighestScore = null!;

    private int _playerScore = None;
    private int _opponentScore = None;

    public void Setup(int thisRound, int rowsRound)
    {
        _playerScore = _opponentScore = None;
        PlayerStateSwitch.State = OpponentStateSwitch.State = "no_score";
        StateSwitch.State = rowsRound == thisRound ? "current_round" : rowsRound == thisRound + 1 ? "previous_round" : "default";
        UpdateHighestScore();
    }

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

    public void UpdateHighestScore() => PlayerHighestScore.SetActive(_opponentScore >= 0 && _playerScore > _opponentScore);

    private void Show(StateSwitch state, TextLabel scoreLabel, TextLabel wordsLabel, int score, int words)
    {
        state.State = "has_score";
        scoreLabel.Text = StringUtils.FormatNumber(score);
        wordsLabel.Text = Loc.alize("round_words", "num", StringUtils.FormatNumber(words));
        UpdateHighestScore();
    }
}
