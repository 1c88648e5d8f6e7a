using Studio.Engine;

namespace Studio.Game;

// What is shown over the table: the opening, the waits, the end.
public sealed partial class GameScreenView
{
    public MatchIntroSequence MatchIntroSequence = null!;
    public PlayerWaitingSequence PlayerWaitingSequence = null!;
    public TurnOverSequence TurnOverSequence = null!;
    public TimesUpSequence TimesUpSequence = null!;
    public MatchEndSequence MatchEndSequence = null!;

    /// <summary>Covers the table while the rules are large.</summary>
    public CanvasGroup RulesMagnifier = null!;

    private SequenceBehaviour[] Sequences => [MatchIntroSequence, PlayerWaitingSequence, TurnOverSequence, TimesUpSequence, MatchEndSequence];

    private void InitSequences()
    {
        PlayerWaitingSequence.OpponentProfileWidget = MatchScoreboard.OpponentProfile.SceneObject;
        Rules.MagnifyContainer = RulesMagnifier;
        Array.ForEach(Sequences, sequence => sequence.Init());
    }

    private void CleanUpSequences() => Array.ForEach(Sequences, sequence => sequence.CleanUp());

    private void ResetSequences() => Array.ForEach(Sequences, sequence => sequence.ResetUI());

    /// <summary>The back key puts the large rules away, and waits for the rewards of the end.</summary>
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

    /// <summary>The first match, the solo ones and those of events begin at once.</summary>
    private async Task BeginIntroSequence()
    {
        if (!_matchHandler!.GameMatch.IsClassicMatch)
        {
            await StartTurn();
            return;
        }

        bool recapOpponentsTurn = _matchHandler.GameState.Turns.Count == 1 && GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) > 0;
        MatchScoreboard.UpdateScoreboards(recapOpponentsTurn);
        MatchIntroSequence.Show(MatchId, _args!.SimulateLookingForOpponent, () => BeginMatchIntroFinished(recapOpponentsTurn).WrapErrors());
    }

    /// <summary>Now and then an offer comes before the match. Whoever has left the table meanwhile begins no turn.</summary>
    private async Task BeginMatchIntroFinished(bool recapOpponentsTurn)
    {
        var match = _matchHandler;
        await IapOfferDialog.TryDisplayAtMatchStart();
        if (match is not null && match == _matchHandler)
        {
            // Of two who ask for a rematch at once, one plays first.
            bool isOthersTurn = !match.IsLocalMatch && match.GameMatch.ActivePlayer != GameState.Player.Id;
            await (recapOpponentsTurn || isOthersTurn ? BeginPlayerTurnEndSequence(fromSubmit: false) : StartTurn());
        }
    }

    private Task WaitForOpponent() => PlayerWaitingSequence.ShowAsync(MatchId);

    private void ShowMatchEnd(MatchEndSummary summary) => MatchEndSequence.Show(summary, Back);
}
