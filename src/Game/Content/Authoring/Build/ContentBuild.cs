namespace Studio.Game;

/// <summary>Compiles the folder of authored content into the files that the game reads.</summary>
public static class ContentBuild
{
    /// <summary>
    /// Compiles all content and returns the problems found. Publishes nothing if any of them is more than a warning. New template names get ids in
    /// the table. If the table is closed, they are reported as errors instead.
    /// </summary>
    public static async Task<IReadOnlyList<ContentProblem>> Run(string contentFolder, string outputFolder, bool isTableClosed, Action<string> tell)
    {
        var problems = new List<ContentProblem>();
        try
        {
            problems.AddRange(ContentFiles.Check(contentFolder));
            string table = Path.Combine(contentFolder, "ids.txt");
            var ids = new ContentIdTable(table);
            ServiceLocator.Requests = new HttpRequestManager(new ContentIdService(ids));
            var texts = new ContentTexts(Path.Combine(contentFolder, "Texts"));
            problems.AddRange(texts.Problems);
            var words = new ContentWords(Path.Combine(contentFolder, "Letrix"), ContentPublisher.GetResources(outputFolder));
            var levels = new ContentLevels(Path.Combine(contentFolder, "WordLevels", "Boards"));
            var content = await EntityTemplateCompiler.Compile(contentFolder, problems);
            if (content != null)
            {
                problems.AddRange(ContentLinter.Run(content, texts));
                problems.AddRange(words.Check(content));
                problems.AddRange(levels.Check(content));
            }

            if (isTableClosed)
            {
                problems.AddRange(ids.NewNames.Select(name =>
                    new ContentProblem(table, 1, "NewName", $"{name} has no id yet: build the content on your own machine and commit this file")));
            }

            if (content == null || problems.Exists(problem => !problem.IsWarning))
            {
                return problems;
            }

            if (ids.NewNames.Count > 0)
            {
                tell($"Assigned ids to new templates. Commit {table}: {string.Join(", ", ids.NewNames)}");
                ids.Save();
            }

            new ContentPublisher(outputFolder).Publish(content.Library, texts, words.Files, levels);
            tell($"Compiled {content.Library.EntityTemplates.Count} templates and the texts in {string.Join(", ", texts.Locales.Select(set => set.Locale))}");
        }
        catch (ContentException e)
        {
            problems.AddRange(e.Problems);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            problems.Add(new ContentProblem(outputFolder, 1, "File", e.Message));
        }

        return problems;
    }
}
