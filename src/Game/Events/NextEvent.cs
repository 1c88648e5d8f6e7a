namespace Studio.Game;

/// <summary>Pages without an event tell when the next one begins.</summary>
public static class NextEvent
{
    /// <summary>Counts down to the next event of some kinds; where the services know none yet, it tells that one will come.</summary>
    /// <param name="label">Where it is told.</param>
    /// <param name="otherwise">The text for when no time is known.</param>
    /// <param name="begun">Called when it begins.</param>
    /// <param name="types">The kinds of event that the page has.</param>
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
