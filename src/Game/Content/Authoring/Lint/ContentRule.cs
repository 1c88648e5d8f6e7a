namespace Studio.Game;

/// <summary>A rule for something that the game's code relies on without checking it. Authors see its class name.</summary>
public abstract class ContentRule
{
    public abstract IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts);

    protected ContentProblem Problem(AuthoredContent content, EntityTemplate template, string text, params IEnumerable<object> path) =>
        content.Problem(template.EntityTemplateId, GetType().Name, text, path);

    /// <summary>Returns whether a layout exists. Layouts that were moved are found by their file name.</summary>
    protected static bool HasLayout(string path) => GameApp.Current.Assets is var assets
        && (assets.Find(path, ".xml") is not null || assets.Names("UI", ".xml").Count(name => name.EndsWith('/' + path[(path.LastIndexOf('/') + 1)..], StringComparison.Ordinal)) == 1);
}
