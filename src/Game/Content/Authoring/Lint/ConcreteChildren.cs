namespace Studio.Game;

/// <summary>
/// Checks that templates with an abstract parent define their own tags. Otherwise they would inherit the abstract tag and never be found.
/// </summary>
public sealed class ConcreteChildren : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        let source = item.Template.OriginalData
        where source.ContainsKey(ContentSet.EntityTemplateInheritsKey) && !source.ContainsKey("tags")
        let template = content.Find(item.Template.EntityTemplateId)
        where template is { Abstract: true }
        select Problem(content, template, "The template has no tags of its own, so it inherits the abstract tag of its parent", ContentSet.EntityTemplateInheritsKey);
}
