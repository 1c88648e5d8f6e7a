namespace Studio.Game;

/// <summary>
/// Tells where one feature joins the game. Each feature has such a class in its own folder, which overrides only what the feature has, and
/// its lines in <see cref="GameFeatures"/>. It holds nothing: all running games share it.
/// </summary>
public abstract class GameFeature
{
    /// <summary>The templates by which content opens it.</summary>
    public virtual int[] Gates => [];

    /// <summary>Its events that the player can open, or that come next.</summary>
    public virtual IEnumerable<OpenEvent> Events => [];

    /// <summary>Its cards on the home screen that the player shall see now.</summary>
    public virtual IEnumerable<CarouselItemType> Cards => [];

    /// <summary>What its cards show. Most kinds have one card.</summary>
    public virtual IEnumerable<CarouselScrollerItemData> CardItems => Cards.Select(card => new CarouselScrollerItemData { Feature = this, Card = card });

    /// <summary>What one of its cards has for the player now. Who comes home finds the one in front that has the most; equals take turns.</summary>
    public virtual CardNews GetNews(CarouselItemType card) =>
        Events.FirstOrDefault(timed => timed.Card == card) is { Group: not EventsTabGroup.Running } ? CardNews.Rests : CardNews.Open;

    /// <summary>Plans what the device tells the player while they are away.</summary>
    public virtual void ScheduleLocalNotifications() { }

    /// <summary>
    /// Counts a match that has just been resolved, whatever its kind. What is counted is saved together with the match's rewards: enqueue
    /// commands here, and wait for no service.
    /// </summary>
    public virtual Task AtResolution(Match match, MatchEndSummary summary) => Task.CompletedTask;

    /// <summary>What the panel of the end tells of it, or null. What it has counted stands in the match's <see cref="MatchEndSummary.Brought"/>.</summary>
    public virtual MatchEndNote? FindEndNote(MatchEndSummary summary) => null;

    /// <summary>What its events have won that have ended.</summary>
    public virtual IEnumerable<IEventPrizes> Prizes => [];

    /// <summary>
    /// The events in the player's record that may still owe a prize, and of which only the record knows it: the services tell of them again, however
    /// long the player was away.
    /// </summary>
    public virtual IEnumerable<long> UnsettledEvents => [];
}
