namespace Studio.Game;

/// <summary>One thing that the game's code relies on without a check. Its class name is what the author sees.</summary>
public abstract class ContentRule
{
    public abstract IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts);

    protected ContentProblem Problem(AuthoredContent content, EntityTemplate template, string text, params IEnumerable<object> path) =>
        content.Problem(template.EntityTemplateId, GetType().Name, text, path);

    /// <summary>A layout that was moved keeps its path in the content, and is found by its file's name.</summary>
    protected static bool HasLayout(string path) => GameApp.Current.Assets is var assets
        && (assets.Find(path, ".xml") is not null || assets.Names("UI", ".xml").Count(name => name.EndsWith('/' + path[(path.LastIndexOf('/') + 1)..], StringComparison.Ordinal)) == 1);
}
