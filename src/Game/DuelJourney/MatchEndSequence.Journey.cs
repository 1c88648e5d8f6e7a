using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// What a duel has changed on the journey, and the ways on from there.
public sealed partial class MatchEndSequence
{
    public DuelJourneyEndPanel Journey = null!;

    internal IEnumerator ShowJourney()
    {
        yield return this.StartRoutine(PutRewardsAway());
        Journey.Setup(Summary, this);
        yield return Appear(Journey.Group);
        Journey.ShowLoss();
    }
}
