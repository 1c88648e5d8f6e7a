namespace Studio.Game;

/// <summary>Who inherits from an abstract template says by tags of its own what it is, or it would be as abstract, and never be found.</summary>
public sealed class ConcreteChildren : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        let source = item.Template.OriginalData
        where source.ContainsKey(ContentSet.EntityTemplateInheritsKey) && !source.ContainsKey("tags")
        let template = content.Find(item.Template.EntityTemplateId)
        where template is { Abstract: true }
        select Problem(content, template, "The template has no tags of its own, and so it is as abstract as its parent", ContentSet.EntityTemplateInheritsKey);
}
