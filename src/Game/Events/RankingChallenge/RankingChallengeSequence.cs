using Studio.Engine;

namespace Studio.Game;

/// <summary>The introduction of a ranking challenge match, and the announcement before each turn.</summary>
public sealed class RankingChallengeSequence : SequenceBehaviour
{
    public CanvasGroup Opening = null!;
    public TextLabel DayLabel = null!;
    public CanvasGroup Round = null!;
    public TextLabel RoundLabel = null!;

    /// <summary>Completes when the table is visible again.</summary>
    public Task ShowStart()
    {
        DayLabel.Text = RankingChallengeManager.NameDay(RankingChallengeManager.Today?.StartsOn ?? GameTime.Now, "dddd");
        ServiceLocator.Sound.PlayClip("MatchStart");
        return ShowFor(Opening, 1.3);
    }

    /// <param name="turn">The number of the turn, from 1.</param>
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
