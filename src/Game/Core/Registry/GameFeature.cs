namespace Studio.Game;

/// <summary>
/// Connects one feature to the rest of the game. Each feature has a subclass in its own folder that overrides only what it needs, and is listed in
/// <see cref="GameFeatures"/>. Subclasses must not have state, since all running games share them.
/// </summary>
public abstract class GameFeature
{
    /// <summary>The content templates that unlock the feature.</summary>
    public virtual int[] Gates => [];

    /// <summary>The feature's events that the player can open now or that come next.</summary>
    public virtual IEnumerable<OpenEvent> Events => [];

    /// <summary>The feature's cards that the home screen should show now.</summary>
    public virtual IEnumerable<CarouselItemType> Cards => [];

    /// <summary>The data of the feature's cards. Most kinds have one card.</summary>
    public virtual IEnumerable<CarouselScrollerItemData> CardItems => Cards.Select(card => new CarouselScrollerItemData { Feature = this, Card = card });

    /// <summary>
    /// Returns what a card has for the player now. The card with the highest value is shown first on the home screen; cards with the same value take
    /// turns.
    /// </summary>
    public virtual CardNews GetNews(CarouselItemType card) =>
        Events.FirstOrDefault(timed => timed.Card == card) is { Group: not EventsTabGroup.Running } ? CardNews.Rests : CardNews.Open;

    /// <summary>Schedules the feature's notifications for the time when the player is away.</summary>
    public virtual void ScheduleLocalNotifications() { }

    /// <summary>
    /// Counts a match that has just been resolved, whatever its kind. The changes are saved together with the match's rewards, so enqueue commands
    /// here and don't wait for any service.
    /// </summary>
    public virtual Task AtResolution(Match match, MatchEndSummary summary) => Task.CompletedTask;

    /// <summary>
    /// Returns the feature's note on the panel at the end of a match, or null. What the feature has counted is in
    /// <see cref="MatchEndSummary.Brought"/>.
    /// </summary>
    public virtual MatchEndNote? FindEndNote(MatchEndSummary summary) => null;

    /// <summary>The prizes of the feature's ended events.</summary>
    public virtual IEnumerable<IEventPrizes> Prizes => [];

    /// <summary>
    /// Events in the player's record that may still owe a prize. They are sent to the services, which then return these events again however long the
    /// player was away.
    /// </summary>
    public virtual IEnumerable<long> UnsettledEvents => [];
}
