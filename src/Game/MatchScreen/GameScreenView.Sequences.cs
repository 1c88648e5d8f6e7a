namespace Studio.Game;

public sealed partial class GameScreenView
{
    private void InitSequences() { }

    private void CleanUpSequences() { }

    private void ResetSequences() { }

    private Task BeginIntroSequence()
    {
        ServiceLocator.Sound.PlayClip("MatchStart");
        return StartTurn();
    }

    private Task WaitForOpponent() => App.Waits.Milliseconds(600);

    private void ShowMatchEnd(MatchEndSummary summary) => Back();
}
