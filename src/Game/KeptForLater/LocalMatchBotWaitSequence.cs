using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Ends the wait for a bot on this device after a moment, since it has already played.</summary>
public sealed class LocalMatchBotWaitSequence : SequenceBehaviour
{
    private const double Moment = 0.1;

    /// <param name="matchId">The match against the bot.</param>
    /// <param name="finished">Called when the wait is over.</param>
    public void Show(string matchId, Action? finished)
    {
        Show(finished);
        this.StartRoutine(Pass());
    }

    private IEnumerator Pass()
    {
        yield return Wait.Seconds(Moment);
        Hide();
    }
}
