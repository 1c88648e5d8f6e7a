using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A bot of this device has answered already: the wait for it is over in a moment.</summary>
public sealed class LocalMatchBotWaitSequence : SequenceBehaviour
{
    private const double Moment = 0.1;

    /// <param name="matchId">The match with the bot.</param>
    /// <param name="finished">Called after the moment.</param>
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
