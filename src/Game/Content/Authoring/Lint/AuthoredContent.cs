using static Studio.Game.EntityTemplatePreprocessor;

namespace Studio.Game;

/// <summary>The authored templates together with the content library compiled from them.</summary>
public sealed class AuthoredContent
{
    private readonly Dictionary<int, ProcessedEntityTemplate> _sources;

    public AuthoredContent(ProcessedEntityTemplateSet set)
    {
        _sources = set.ProcessedEntityTemplates.ToDictionary(template => template.EntityTemplateId);
        Objects = [.. set.ProcessedEntityTemplates.AsParallel().AsOrdered()
            .Select(template => (template, AuthoredObject.FindAll(template.OriginalData)))];
    }

    public ContentSet Library { get; } = new();

    /// <summary>The objects defined in each template's own file, without inherited ones.</summary>
    public IReadOnlyList<(ProcessedEntityTemplate Template, List<AuthoredObject> Objects)> Objects { get; }

    /// <summary>The templates used by the game. Excludes those that only serve as parents.</summary>
    public IEnumerable<EntityTemplate> Templates => Library.EntityTemplates.Values.Where(template => !template.Abstract);

    public EntityTemplate? Find(int id) => Library.EntityTemplates.TryGetValue(id, out var template) ? template : null;

    /// <summary>Creates a problem for a template. Its line is in the file that defines the value, which may be that of a parent.</summary>
    public ContentProblem Problem(int templateId, string rule, string text, params IEnumerable<object> path)
    {
        object[] steps = [.. path];
        var source = FindSource(templateId, steps) ?? _sources[templateId];
        return new ContentProblem(source.FileName, SourceLines.Find(source.SourceText, steps), rule, text);
    }

    /// <summary>Returns whether the author has written a value, even if it is 0, in the template's file or that of a parent.</summary>
    public bool IsWritten(int templateId, object[] path) => FindSource(templateId, path) != null;

    private ProcessedEntityTemplate? FindSource(int templateId, object[] path)
    {
        var file = _sources[templateId];
        while (file != null && !SourceLines.TryFind(file.SourceText, path, out _))
        {
            file = _sources.GetValueOrDefault(file.OriginalData.SafeGetInt(ContentSet.EntityTemplateInheritsKey));
        }

        return file;
    }
}
