namespace Studio.Game;

/// <summary>Turns a folder of authored templates into a content library.</summary>
public static class EntityTemplateCompiler
{
    private static readonly Logger _log = Logger.For(typeof(EntityTemplateCompiler));

    /// <summary>
    /// Compiles every file of a folder whose name ends in "json". When that fails the mistakes are logged, added to
    /// <paramref name="problems"/>, and there is no library.
    /// </summary>
    public static async Task<ContentSet?> LoadContentSetFromFolder(string path, ICollection<ContentProblem> problems)
    {
        _log.Info($"Beginning load from {path}");
        var files = FileUtils.GatherFiles(new DirectoryInfo(path))
            .Select(file => file.FullName)
            .Where(file => file.EndsWith("json", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal);
        var templates = new List<RawEntityTemplate>();
        int failed = 0;
        foreach (string file in files)
        {
            if (RawEntityTemplate.Load(file, problems) is { } template)
            {
                templates.Add(template);
            }
            else
            {
                _log.Error($"Failed to JSON parse file {file}");
                failed++;
            }
        }

        if (failed > 0)
        {
            return null;
        }

        var processed = await EntityTemplatePreprocessor.PreprocessEntityTemplates(templates);
        _log.Info($"Beginning merge and protobuf parse from {path} found {templates.Count} total entity templates");
        var library = new ContentSet();
        if (!library.Load(processed))
        {
            library.Problems.ForEach(problems.Add);
            return null;
        }

        library.GenerateIndex();
        return library;
    }
}
