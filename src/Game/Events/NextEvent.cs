namespace Studio.Game;

/// <summary>Announces the next event on screens that have none at the moment.</summary>
public static class NextEvent
{
    /// <summary>Counts down to the next event of the given types. If the services don't know one yet, shows a text without a time.</summary>
    /// <param name="label">The label for the countdown.</param>
    /// <param name="otherwise">The key of the text without a time.</param>
    /// <param name="begun">Called when the event begins.</param>
    /// <param name="types">The types of events that the screen shows.</param>
    public static void Tell(TextLabel label, string otherwise, Action begun, params IEnumerable<EventType> types)
    {
        var wanted = types.ToHashSet();
        if (ServiceLocator.Events.GetUpcomingEvents().Find(timed => wanted.Contains(timed.Configuration.Scope.Type)) is { } next)
        {
            Countdown.Begin(label, next.StartsOn, begun, "event_next");
        }
        else
        {
            label.Text = Loc.alize(otherwise);
        }
    }
}
