using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>A tutorial waits only for events that there are, or it would never go on.</summary>
public sealed class TutorialEvents : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        where record.Type == UXScriptViewEventCriteria.Descriptor || record.Type == UXScriptValidViewEvent.Descriptor
        let mistake = record.Type == UXScriptViewEventCriteria.Descriptor
            ? record.Data.SafeGetList("events") is { Count: > 0 } ? null : "The action waits for no event"
            : FindMistake(record.Data.SafeGetString("event_name"))
        where mistake != null
        select content.Problem(item.Template.EntityTemplateId, nameof(TutorialEvents), mistake, record.Path);

    private static string? FindMistake(string name) =>
        Enum.GetNames<ViewEventTypeOneofCase>().Contains(name) && name != nameof(ViewEventTypeOneofCase.None) ? null : $"There is no event {name}";
}
