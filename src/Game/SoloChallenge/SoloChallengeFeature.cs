namespace Studio.Game;

/// <summary>The solo challenge.</summary>
public sealed class SoloChallengeFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureSoloChallenge];

    public override IEnumerable<OpenEvent> Events
    {
        get
        {
            if (SoloChallengeManager.IsUnlocked)
            {
                bool isDone = SoloChallengeManager.IsCompletedToday;
                yield return new(CarouselItemType.SoloChallengeEvent, isDone ? EventsTabGroup.Over : EventsTabGroup.Running) { IsFree = !isDone, IsAboveMatches = !isDone };
            }
        }
    }

    public override IEnumerable<CarouselItemType> Cards => Events.Select(timed => timed.Type);
}
