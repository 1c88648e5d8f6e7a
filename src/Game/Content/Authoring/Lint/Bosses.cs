namespace Studio.Game;

/// <summary>Checks that each boss has a unique id, because defeated bosses are saved by id.</summary>
public sealed class Bosses : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let bosses = template.Components.DuelJourneyLocal?.BossCharacters
        where bosses is not null
        from position in Enumerable.Range(0, bosses.Count)
        let id = bosses[position].Id
        where id.Length == 0 || bosses.Take(position).Any(boss => boss.Id == id)
        select Problem(content, template, id.Length == 0 ? "The boss needs an id" : $"Another boss already has the id {id}", "components", "duel_journey_local", "boss_characters", position);
}
