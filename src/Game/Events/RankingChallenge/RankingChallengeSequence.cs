using Studio.Engine;

namespace Studio.Game;

/// <summary>Opens a match of the ranking challenge, and tells before each turn which one it is.</summary>
public sealed class RankingChallengeSequence : SequenceBehaviour
{
    public CanvasGroup Opening = null!;
    public TextLabel DayLabel = null!;
    public CanvasGroup Round = null!;
    public TextLabel RoundLabel = null!;

    /// <summary>Ends when the table can be seen again.</summary>
    public Task ShowStart()
    {
        DayLabel.Text = RankingChallengeManager.NameDay(RankingChallengeManager.Today?.StartsOn ?? GameTime.Now, "dddd");
        ServiceLocator.Sound.PlayClip("MatchStart");
        return ShowFor(Opening, 1.3);
    }

    /// <param name="turn">Counted from 1.</param>
    public Task ShowRound(int turn)
    {
        RoundLabel.Text = Loc.alize("ranking_challenge_round_start", "round", StringUtils.FormatNumber(turn));
        return ShowFor(Round, 0.7);
    }

    public override void ResetUI()
    {
        Opening.SceneObject.SetActive(false);
        Round.SceneObject.SetActive(false);
    }
}
