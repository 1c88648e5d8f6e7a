/*
 * Checks two types of records in the authored content: an action that waits for events must list
 * at least one, and an event must have a known name that isn't in _neverRaised. FindMistake judges
 * the single event and, for some types, also checks that its criteria name an existing button,
 * screen, dialog or command. The names in the layouts come from a TutorialMarks that is created on
 * demand and shared by the whole check.
 */
using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Checks that tutorials only wait for events that the game raises. Otherwise they would never continue.</summary>
public sealed class TutorialEvents : ContentRule
{
    /// <summary>Events that exist in the schema but are never raised by this game.</summary>
    private static readonly ViewEventTypeOneofCase[] _neverRaised =
    [
        ViewEventTypeOneofCase.None, ViewEventTypeOneofCase.TurnSubmitted, ViewEventTypeOneofCase.TurnSubmittedComplete, ViewEventTypeOneofCase.PlayerTurnStarted,
        ViewEventTypeOneofCase.SelectedDice, ViewEventTypeOneofCase.SwappedDice, ViewEventTypeOneofCase.SwappedDiceCompleted, ViewEventTypeOneofCase.RollComplete,
        ViewEventTypeOneofCase.ExtraLetterPowerUp,
    ];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        // TutorialMarks reads the layout files, so it is created only when the first event needs
        // it. The query below is deferred as well and keeps using this one instance.
        var marks = new Lazy<TutorialMarks>(() => new TutorialMarks(GameApp.Current.Assets));
        return
            from item in content.Objects
            from record in item.Objects
            where record.Type == UXScriptViewEventCriteria.Descriptor || record.Type == UXScriptValidViewEvent.Descriptor
            let mistake = record.Type == UXScriptViewEventCriteria.Descriptor
                ? record.Data.SafeGetList("events") is { Count: > 0 } ? null : "The action needs at least one event to wait for"
                : FindMistake(record.Data.SafeGetString("event_name"), record.Data.SafeGetString("event_criteria"), marks)
            where mistake != null
            select content.Problem(item.Template.EntityTemplateId, nameof(TutorialEvents), mistake, record.Path);
    }

    /// <summary>
    /// Gives the first mistake found, or null if the event is fine.
    /// </summary>
    private static string? FindMistake(string name, string subject, Lazy<TutorialMarks> marks)
    {
        // Must come before Enum.Parse, which throws for unknown names but accepts numbers such as
        // "3". Comparing with the list of names rejects both, and also names in different case.
        if (!Enum.GetNames<ViewEventTypeOneofCase>().Contains(name))
        {
            return $"There is no event {name}";
        }

        var type = Enum.Parse<ViewEventTypeOneofCase>(name);
        // The order matters: an event that is never raised is a mistake even without criteria,
        // while empty criteria must pass before the switch would look for something with an empty
        // name. A criteria value that exists fails its "when" and falls through to null, as do
        // event types whose criteria aren't checked. Commands must match in case, the other names
        // needn't.
        return _neverRaised.Contains(type) ? $"The game never raises the event {name}"
            : subject.Length == 0 ? null
            : type switch
            {
                ViewEventTypeOneofCase.ButtonClicked when !marks.Value.HasButton(subject) => $"No layout has a button with the eventButtonID {subject}",
                ViewEventTypeOneofCase.ScreenShown when !marks.Value.HasScreen(subject) => $"There is no screen {subject}",
                ViewEventTypeOneofCase.PopupOpened or ViewEventTypeOneofCase.PopupClosed when !TutorialMarks.HasDialog(subject) => $"There is no dialog {subject}",
                ViewEventTypeOneofCase.CommandEnqueued when !Enum.GetNames<PlayerCommand.PlayerCommandInternalOneofCase>().Contains(subject) => $"There is no command {subject}",
                _ => null,
            };
    }
}
