/*
 * Offers the solo challenge to the events tab and the home screen. Events yields one entry, or
 * none while the challenge is locked, and Cards is derived from it, so both appear and vanish
 * together.
 */
namespace Studio.Game;

public sealed class SoloChallengeFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("SoloChallengeEvent", "UI/SoloChallenge/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureSoloChallenge];

    public override IEnumerable<OpenEvent> Events
    {
        get
        {
            if (SoloChallengeManager.IsUnlocked)
            {
                // A match still in progress keeps the event under Running, even if today's prize
                // is won.
                bool isDone = SoloChallengeManager.IsCompletedToday && !SoloChallengeManager.HasMatch;
                yield return new(Card, "UI/EventsTab/SoloRow", isDone ? EventsTabGroup.Over : EventsTabGroup.Running) { IsFree = !isDone, CardAboveMatches = isDone ? null : "UI/Lobby/SoloChallengeRow", WideCardAboveMatches = "UI/Lobby/SoloChallengeBar" };
            }
        }
    }

    public override IEnumerable<CarouselItemType> Cards => Events.Select(timed => timed.Card);
}
