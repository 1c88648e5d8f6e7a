using Studio.Engine;

namespace Studio.Game;

// Sequences that are shown above the table, such as the match's intro, the wait for the opponent, and the end.
public sealed partial class GameScreenView
{
    public MatchIntroSequence MatchIntroSequence = null!;
    public PlayerWaitingSequence PlayerWaitingSequence = null!;
    public TurnOverSequence TurnOverSequence = null!;
    public TimesUpSequence TimesUpSequence = null!;
    public MatchEndSequence MatchEndSequence = null!;
    public RankingChallengeSequence RankingSequence = null!;
    public SoloChallengeSequence SoloSequence = null!;

    /// <summary>Covers the table while the rules are enlarged.</summary>
    public CanvasGroup RulesMagnifier = null!;

    public MatchRules RulesSheet = null!;

    private SequenceBehaviour[] Sequences => [MatchIntroSequence, PlayerWaitingSequence, TurnOverSequence, TimesUpSequence, MatchEndSequence, RankingSequence, SoloSequence];

    private void InitSequences()
    {
        PlayerWaitingSequence.OpponentProfileWidget = MatchScoreboard.OpponentProfile.SceneObject;
        (Rules.MagnifyContainer, Rules.Sheet) = (RulesMagnifier, RulesSheet);
        Array.ForEach(Sequences, sequence => sequence.Init());
    }

    private void CleanUpSequences() => Array.ForEach(Sequences, sequence => sequence.CleanUp());

    private void ResetSequences() => Array.ForEach(Sequences, sequence => sequence.ResetUI());

    /// <summary>
    /// Handles the back key while something is shown above the table: closes the enlarged rules, and ignores the key until the end panel has shown
    /// everything.
    /// </summary>
    private bool SequencesTakeEscape()
    {
        if (RulesMagnifier.SceneObject.ActiveSelf)
        {
            Rules.ToggleMagnify();
            return true;
        }

        return MatchEndSequence.IsShowing && !MatchEndSequence.OnEscapeClicked();
    }

    private void OnRulesCurtainClicked() => Rules.ToggleMagnify();
}
