namespace Studio.Game;

// What is shown over the table: the opening, the waits, the end.
public sealed partial class GameScreenView
{
    public MatchEndSequence MatchEndSequence = null!;

    private IEnumerable<SequenceBehaviour> Sequences => [MatchEndSequence];

    private void InitSequences() => Each(sequence => sequence.Init());

    private void CleanUpSequences() => Each(sequence => sequence.CleanUp());

    private void ResetSequences() => Each(sequence => sequence.ResetUI());

    private void Each(Action<SequenceBehaviour> action)
    {
        foreach (var sequence in Sequences)
        {
            action(sequence);
        }
    }

    private Task BeginIntroSequence()
    {
        ServiceLocator.Sound.PlayClip("MatchStart");
        return StartTurn();
    }

    private Task WaitForOpponent() => App.Waits.Milliseconds(600);

    private void ShowMatchEnd(MatchEndSummary summary) => MatchEndSequence.Show(summary, Back);
}
