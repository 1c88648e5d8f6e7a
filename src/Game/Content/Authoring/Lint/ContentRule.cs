namespace Studio.Game;

/// <summary>One thing that the game's code relies on without a check. Its class name is what the author sees.</summary>
public abstract class ContentRule
{
    public abstract IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts);

    protected ContentProblem Problem(AuthoredContent content, EntityTemplate template, string text, params IEnumerable<object> path) =>
        content.Problem(template.EntityTemplateId, GetType().Name, text, path);

    protected static bool HasLayout(string path) => GameApp.Current.Assets.Find(path, ".xml") is not null;
}
