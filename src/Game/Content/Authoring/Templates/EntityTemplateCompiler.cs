/*
 * Turns a folder of JSON templates into a loaded and indexed library by parsing the files,
 * assigning ids, checking the schema, loading and indexing. A stage runs only if the one before
 * found nothing wrong, so one call reports the problems of a single stage. Parse, schema and load
 * failures go into the caller's list and give null, whereas a failed id stage throws through both
 * public methods.
 */
using static Studio.Game.EntityTemplatePreprocessor;

namespace Studio.Game;

/// <summary>Compiles a folder of authored templates into a content library.</summary>
public static class EntityTemplateCompiler
{
    private static readonly Logger _log = Logger.For(typeof(EntityTemplateCompiler));

    /// <summary>Compiles all JSON files of a folder. Returns null and logs the reasons if any of them is invalid.</summary>
    public static async Task<ContentSet?> LoadContentSetFromFolder(string path)
    {
        var problems = new List<ContentProblem>();
        return await Compile(path, problems) is { } content ? content.Library : null;
    }

    /// <inheritdoc cref="LoadContentSetFromFolder"/>
    /// <param name="problems">Receives the problems found.</param>
    public static async Task<AuthoredContent?> Compile(string path, List<ContentProblem> problems)
    {
        _log.Info($"Beginning load from {path}");
        if (LoadFiles(path, problems) is not { } templates)
        {
            return null;
        }

        var processed = await PreprocessEntityTemplates(templates);
        _log.Info($"Beginning merge and protobuf parse from {path} found {templates.Count} total entity templates");
        var content = new AuthoredContent(processed);
        ContentProblem[] unknown = [.. SchemaCheck.Run(content)];
        if (unknown.Length > 0)
        {
            problems.AddRange(unknown);
            return null;
        }

        if (!content.Library.Load(processed))
        {
            problems.AddRange(content.Library.Problems);
            return null;
        }

        content.Library.GenerateIndex();
        return content;
    }

    private static List<RawEntityTemplate>? LoadFiles(string path, List<ContentProblem> problems)
    {
        var templates = new List<RawEntityTemplate>();
        // The suffix test is case-sensitive, so "a.JSON" is skipped. Sorting by path makes the
        // result independent of the file system's order.
        var files = FileUtils.GatherFiles(new DirectoryInfo(path))
            .Select(file => file.FullName)
            .Where(file => file.EndsWith("json", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal);
        // The caller's list may already hold problems, so success means that it didn't grow.
        int before = problems.Count;
        // Files are parsed in parallel, but this loop receives them one by one in path order, so
        // the lists need no lock.
        foreach (var (template, problem) in files.AsParallel().AsOrdered().Select(file => (RawEntityTemplate.Load(file, out var problem), problem)))
        {
            if (template != null)
            {
                templates.Add(template);
                continue;
            }

            _log.Error($"Failed to JSON parse file {problem!.File}");
            problems.Add(problem);
        }

        return problems.Count == before ? templates : null;
    }
}
