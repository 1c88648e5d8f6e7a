namespace Studio.Game;

/// <summary>The road from the folder of authored content to the files that the game reads.</summary>
public static class ContentBuild
{
    /// <summary>
    /// Compiles everything. Gives the mistakes, and publishes nothing when there is one. Names that are new get their ids in the
    /// table, unless it is closed: then they are mistakes.
    /// </summary>
    public static async Task<IReadOnlyList<ContentProblem>> Run(string contentFolder, string outputFolder, bool isTableClosed, Action<string> tell)
    {
        var problems = new List<ContentProblem>();
        try
        {
            string tablePath = Path.Combine(contentFolder, "ids.txt");
            var ids = new ContentIdTable(tablePath);
            ServiceLocator.Requests = new HttpRequestManager(new ContentIdService(ids));
            var texts = ContentTexts.Load(Path.Combine(contentFolder, "Texts"), problems);
            var library = await EntityTemplateCompiler.LoadContentSetFromFolder(contentFolder, problems);
            if (isTableClosed)
            {
                problems.AddRange(ids.NewNames.Select(name => new ContentProblem(
                    tablePath, 1, "CONTENT009", $"{name} has no id yet. Build the content once on your machine and commit the table")));
            }

            if (library == null || problems.Count > 0)
            {
                return problems;
            }

            if (ids.NewNames.Count > 0)
            {
                tell($"{tablePath} has ids for new templates, commit it: {string.Join(", ", ids.NewNames)}");
                ids.Save();
            }

            new ContentPublisher(outputFolder).Publish(library, texts);
            tell($"Compiled {library.EntityTemplates.Count} templates and {texts.Locales.Count} languages");
        }
        catch (ContentException e)
        {
            problems.AddRange(e.Problems);
        }

        return problems;
    }
}
