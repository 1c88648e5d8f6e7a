/*
 * Replaces the names in authored templates with numeric ids, in passes over the whole set.
 * Register collects the names, MapContentIds asks for all their ids in one request, TakeId hands
 * these out, and ReplaceNames rewrites each text and parses it into the data that ContentSet.Load
 * compiles. Fail throws if a pass over the templates found problems, so a pass can count on the
 * ones before. The set carries the state: its NameToId holds NULL_ETID for each name until TakeId
 * puts in the id.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Studio.Game;

public static partial class EntityTemplatePreprocessor
{
    /// <summary>
    /// Gives each authored template its id and puts ids in place of the names in its text. Fails with a <see cref="ContentException"/>
    /// that holds every mistake found.
    /// </summary>
    public static async Task<ProcessedEntityTemplateSet> PreprocessEntityTemplates(IReadOnlyList<RawEntityTemplate> templates)
    {
        var set = new ProcessedEntityTemplateSet();
        Fail(templates.Select(raw => Register(raw, set)));
        var ids = await MapContentIds([.. set.NameToId.Keys]);
        _log.Info($"Got {ids.Count} mappings back");
        Fail(set.ProcessedEntityTemplates.Select(template => TakeId(template, ids, set)));
        Fail(set.ProcessedEntityTemplates.SelectMany(template => ReplaceNames(template, ids, set)));
        return set;
    }

    /// <summary>Asks the content-id service for the ids of names.</summary>
    public static async Task<Dictionary<string, int>> MapContentIds(IReadOnlyCollection<string> names)
    {
        _log.Info($"Mapping {names.Count} IDs");
        var query = new Dictionary<string, string>
        {
            ["Action"] = "MapContentIds",
            ["ProductId"] = GameConstants.ProductId.ToString(CultureInfo.InvariantCulture),
        };
        string body = string.Concat(names.Select(name => name + "\n"));
        var response = await ServiceLocator.Requests.Post(ContentIdService.Address, body, query, cacheBust: true, retry: true);
        if (!response.Success)
        {
            // This is not a ContentException, so ContentBuild.Run doesn't turn it into problems
            // but lets it through to its caller.
            throw new InvalidOperationException($"Failed to remap content ids - {response.RawText}");
        }

        var ids = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach (string record in (response.RawText ?? "").Split('\n').Where(record => !string.IsNullOrWhiteSpace(record)))
        {
            // A record is a name, a tab and an id, such as e_coin, a tab and 57. A carriage return
            // at the end does no harm, since NumberStyles.Integer allows trailing white space.
            string[] fields = record.Split('\t');
            if (fields.Length != 2 || !int.TryParse(fields[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out int id))
            {
                throw new InvalidOperationException($"Got invalid record set back {record.Trim()}");
            }

            ids[fields[0]] = id;
        }

        return ids;
    }

    private static ContentProblem? Register(RawEntityTemplate raw, ProcessedEntityTemplateSet set)
    {
        if (!raw.Data.TryGetValue(ContentSet.EntityTemplateIdKey, out object? value))
        {
            return new ContentProblem(raw.FileName, 1, "CONTENT002", $"Raw entity template didn't have an entity template id {raw.FileName}");
        }

        int line = SourceLines.Find(raw.SourceText, ContentSet.EntityTemplateIdKey);
        if (value is not string { Length: > 0 } name)
        {
            return new ContentProblem(raw.FileName, line, "CONTENT002", $"Raw entity template didn't have a valid string {raw.FileName}");
        }

        if (!set.NameToId.TryAdd(name, EntityTemplate.NULL_ETID))
        {
            return new ContentProblem(raw.FileName, line, "CONTENT003", $"Duplicate entity template name {raw.FileName}");
        }

        set.ProcessedEntityTemplates.Add(new ProcessedEntityTemplate
        {
            EntityTemplateId = EntityTemplate.NULL_ETID,
            EntityTemplateName = name,
            FileName = raw.FileName,
            FileCheckSum = raw.FileCheckSum,
            SourceText = raw.SourceText,
        });
        return null;
    }

    private static ContentProblem? TakeId(ProcessedEntityTemplate template, Dictionary<string, int> ids, ProcessedEntityTemplateSet set)
    {
        string name = template.EntityTemplateName;
        if (!ids.TryGetValue(name, out int id))
        {
            return Problem("CONTENT004", $"failed to map {name}");
        }

        // In this pass IdToName is filled only here, so a failed TryAdd means that another name
        // has already taken the id.
        if (!set.IdToName.TryAdd(id, name))
        {
            return Problem("CONTENT003", $"Encountered duplicate id {id} on et named {name}");
        }

        set.NameToId[name] = id;
        template.EntityTemplateId = id;
        return null;

        ContentProblem Problem(string code, string text) =>
            new(template.FileName, SourceLines.Find(template.SourceText, ContentSet.EntityTemplateIdKey), code, text);
    }

    private static List<ContentProblem> ReplaceNames(ProcessedEntityTemplate template, Dictionary<string, int> ids, ProcessedEntityTemplateSet set)
    {
        var problems = new List<ContentProblem>();
        var text = new StringBuilder();
        int copied = 0;
        foreach (var match in NameToEndOfLine().EnumerateMatches(template.SourceText))
        {
            // The match includes both quotes, hence the offset of 1 and the length less 2. For
            // "e_coin" with the id 57 at index 30, the match is 8 long: the name is the 6
            // characters from 31, the text before 30 is copied, 57 is added without quotes as a
            // JSON number, and copying goes on from 38.
            string name = template.SourceText.Substring(match.Index + 1, match.Length - 2);
            if (!ids.TryGetValue(name, out int id))
            {
                Report(match.Index, $"failed to map {name} in {template.EntityTemplateName}");
            }
            else if (!set.NameToId.ContainsKey(name))
            {
                // The request held just the names of this set, so this takes a reply with more
                // names than were asked for. A reference to a template that doesn't exist normally
                // ends in the case above.
                Report(match.Index, $"failed to map {name} in {template.EntityTemplateName} this entity template seems to no longer exist");
            }

            text.Append(template.SourceText, copied, match.Index - copied).Append(CultureInfo.InvariantCulture, $"{id}");
            copied = match.Index + match.Length;
        }

        if (problems.Count == 0)
        {
            // The data is parsed from the new text, so it holds ids where the raw data holds
            // names. OriginalData is a separate deep copy, taken before Flatten merges a template
            // with its parent.
            template.MappedText = text.Append(template.SourceText, copied, template.SourceText.Length - copied).ToString();
            template.Data = (Dictionary<string, object?>)Json.ReadStrictly(template.MappedText)!;
            template.OriginalData = ContentSet.DeepCloneJSONGraph(template.Data);
        }

        return problems;

        void Report(int at, string problem) =>
            problems.Add(new ContentProblem(template.FileName, template.SourceText.AsSpan(0, at).Count('\n') + 1, "CONTENT004", problem));
    }

    private static void Fail(IEnumerable<ContentProblem?> found)
    {
        // The queries passed in are lazy, so this line is what runs Register, TakeId or
        // ReplaceNames on each template. It must enumerate them once and to the end: a second time
        // would report the registered names as duplicates, and stopping early would hide later
        // problems.
        ContentProblem[] problems = [.. found.OfType<ContentProblem>()];
        if (problems.Length > 0)
        {
            Array.ForEach(problems, problem => _log.Error(problem.Text));
            throw new ContentException(problems);
        }
    }

    // It runs to the last quote of the line: a name stands alone on its line.
    [GeneratedRegex("\"e_.*\"")]
    private static partial Regex NameToEndOfLine();
}
