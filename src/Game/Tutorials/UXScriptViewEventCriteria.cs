/*
 * Makes a tutorial action wait for the player's interface. BeginWatch stores the driver and
 * subscribes to OnAnyEvent; each raised event is compared with the wanted Events, and the first
 * match ends the watch and reports to the driver through CriteriaAchieved. A null driver means
 * that nothing is being watched.
 */
using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Ends an action when the first of several interface events is raised.</summary>
public sealed partial class UXScriptViewEventCriteria : IAdvancementCriteria
{
    private UXScriptDriver? _driver;

    public void BeginWatch(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig, IUXScriptAction? actionImpl)
    {
        // Drops an earlier watch first, so that a repeated call doesn't leave the handler
        // subscribed twice.
        EndWatch();
        _driver = driver;
        ServiceLocator.ViewEvents.OnAnyEvent += OnViewEventRaised;
    }

    public void EndWatch()
    {
        _driver = null;
        ServiceLocator.ViewEvents.OnAnyEvent -= OnViewEventRaised;
    }

    /// <summary>Returns true if the event is one of those that end the action.</summary>
    public bool Match(ViewEvent evt) => Events.Any(wanted => Match(wanted, evt));

    private void OnViewEventRaised(ViewEvent evt)
    {
        if (_driver is { } driver && Match(evt))
        {
            // Stops before reporting, so that an event raised while the driver advances can't
            // report this watch again.
            EndWatch();
            driver.CriteriaAchieved(this).WrapErrors();
        }
    }

    private static bool Match(UXScriptValidViewEvent wanted, ViewEvent evt)
    {
        var type = evt.ViewEventTypeCase;
        string criteria = wanted.EventCriteria;
        // The order of the cases matters: dice are compared before the empty-criteria case, which
        // would otherwise accept any selection.
        return wanted.EventName == type.ToString() && type switch
        {
            ViewEventTypeOneofCase.SelectedDice => wanted.YatzySelectedDice is null || HasDice(wanted.YatzySelectedDice.RequiredDice, evt.SelectedDice.Dice),
            _ when criteria.Length == 0 => true,
            ViewEventTypeOneofCase.ButtonClicked => Same(evt.ButtonClicked.ButtonId, criteria),
            ViewEventTypeOneofCase.CommandEnqueued => evt.CommandEnqueued.CommandName == criteria,
            ViewEventTypeOneofCase.PopupOpened => Same(evt.PopupOpened.PopupName, criteria),
            ViewEventTypeOneofCase.PopupClosed => Same(evt.PopupClosed.PopupName, criteria),
            ViewEventTypeOneofCase.ScreenShown => Same(evt.ScreenShown.ScreenId, criteria),
            _ => true,
        };
    }

    /// <summary>Returns true if the dice show exactly the required number of each face, in any order.</summary>
    private static bool HasDice(IDictionary<int, int> required, IEnumerable<int> dice)
    {
        // Dice 6, 6, 1 count as 6:2 and 1:1, so a requirement of just 6:2 fails on the number of
        // faces.
        var counts = dice.CountBy(face => face).ToDictionary();
        return counts.Count == required.Count && required.All(entry => counts.GetValueOrDefault(entry.Key) == entry.Value);
    }

    private static bool Same(string one, string other) => one.Equals(other, StringComparison.OrdinalIgnoreCase);
}
