using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The scoreboard: both players with their scores, and the rounds between them.</summary>
public sealed partial class MatchScoreboard : Component
{
    public PlayerProfileWidget PlayerProfile = null!;
    public PlayerProfileWidget OpponentProfile = null!;
    public TextLabel PlayerTotal = null!;
    public TextLabel OpponentTotal = null!;
    public TextLabel RoundLabel = null!;

    /// <summary>The task of a match without an opponent, shown in the opponent's place.</summary>
    public SceneObject Task = null!;
    public TextLabel TaskLabel = null!;
    public StateSwitch TaskKind = null!;
    public RectTransform RoundListItemContainer = null!;
    public ScoreboardRoundListItem RoundListItemTemplate = null!;

    /// <summary>The label with the current turn's score.</summary>
    public SceneObject? CollectScoreContainer { get; set; }

    private string _matchId = "";
    private int _curRoundIndex;
    private int _playerTotalScore;
    private int _opponentTotalScore;

    public List<ScoreboardRoundListItem> RoundListItemInstances { get; } = [];

    private Match Match => ServiceLocator.Zomper.GetMatch(_matchId)!;

    public void Init() => RoundListItemTemplate.SceneObject.SetActive(false);

    public void Setup(string matchId, bool recappingLastRound)
    {
        _matchId = matchId;
        UpdateScoreboards(recappingLastRound);
        PlayerProfile.SetupAsMe();
        if (!Match.IsSoloMatch)
        {
            OpponentProfile.SetupAsOpponent(matchId);
        }

        UpdateTurnScore(ServiceLocator.Zomper.GetPlayerTurnState(matchId, null).GetActiveTurnScore(null));
    }

    public void UpdateTurnScore(int score)
    {
        CollectScoreContainer.SafeSetActive(score > 0);
        CollectScoreContainer?.GetComponentInChildren<TextLabel>(includeInactive: true).SafeSetText(Loc.alize("collect_points", "amt", StringUtils.FormatNumber(score)));
    }

    /// <summary>Returns the row of the current round, which new points are added to.</summary>
    public ScoreboardRoundListItem GetCurrentRoundScoreItem() => RoundListItemInstances[_curRoundIndex];

    public void IncPlayerScore(ScoreboardRoundListItem.Side side, int roundScore)
    {
        Pop(side.ScoreLabel, roundScore);
        SetPlayerScore(_playerTotalScore + roundScore, animate: true);
    }

    /// <param name="side">The opponent's side of the current row.</param>
    /// <param name="roundScore">The opponent's score in this round so far.</param>
    /// <param name="scoreInc">The points to add to the opponent's total.</param>
    public void IncOpponentScore(ScoreboardRoundListItem.Side side, int roundScore, int scoreInc)
    {
        Pop(side.ScoreLabel, roundScore);
        SetOpponentScore(_opponentTotalScore + scoreInc, animate: true);
    }

    private void SetPlayerScore(int score, bool animate) => SetTotal(PlayerTotal, ref _playerTotalScore, score, animate);

    private void SetOpponentScore(int score, bool animate) => SetTotal(OpponentTotal, ref _opponentTotalScore, score, animate);

    private static void SetTotal(TextLabel label, ref int total, int score, bool animate)
    {
        if (animate)
        {
            label.CountTo(total, score, 0.5f, StringUtils.FormatNumber);
            Pop(label);
        }
        else
        {
            label.KillTweens();
            label.Text = StringUtils.FormatNumber(score);
        }

        total = score;
    }

    private static void Pop(TextLabel label, int score)
    {
        label.Text = StringUtils.FormatNumber(score);
        Pop(label);
    }

    private static void Pop(TextLabel label)
    {
        label.Transform.LocalScale = new Vector3(1.2f);
        label.Transform.ScaleTo(1, 0.5f).Ease(Ease.OutSine);
    }
}
