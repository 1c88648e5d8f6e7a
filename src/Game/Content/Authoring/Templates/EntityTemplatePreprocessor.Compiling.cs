/*
 * Gives templates their numeric ids and rewrites the quoted names in their JSON text to those ids.
 * PreprocessEntityTemplates registers the names, requests their ids from a service, stores them on
 * the templates, and then rewrites and parses each text. The steps share one
 * ProcessedEntityTemplateSet, and their order matters because each relies on what the previous one
 * stored there. The local steps return their problems to Fail, which throws before the next step
 * can work with incomplete data.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Studio.Game;

public static partial class EntityTemplatePreprocessor
{
    /// <summary>
    /// Assigns ids to the authored templates, and replaces names with ids in their texts. Throws a <see cref="ContentException"/> that contains all
    /// problems.
    /// </summary>
    public static async Task<ProcessedEntityTemplateSet> PreprocessEntityTemplates(IReadOnlyList<RawEntityTemplate> templates)
    {
        var set = new ProcessedEntityTemplateSet();
        // The query is lazy, so the templates are registered only while Fail enumerates it. This
        // runs sequentially because Register changes the shared set.
        Fail(templates.Select(raw => Register(raw, set)));
        var ids = await MapContentIds([.. set.ProcessedEntityTemplates.Select(template => template.EntityTemplateName)]);
        _log.Info($"Got {ids.Count} mappings back");
        Fail(set.ProcessedEntityTemplates.Select(template => TakeId(template, ids, set)));
        // This can run in parallel because each call writes only to its own template and merely
        // reads the shared tables. AsOrdered keeps the problems in template order.
        Fail(set.ProcessedEntityTemplates.AsParallel().AsOrdered().SelectMany(template => ReplaceNames(template, ids, set)));
        return set;
    }

    /// <summary>Requests the ids of template names from the content id service.</summary>
    public static async Task<Dictionary<string, int>> MapContentIds(IReadOnlyCollection<string> names)
    {
        _log.Info($"Mapping {names.Count} IDs");
        var query = new Dictionary<string, string>
        {
            ["Action"] = "MapContentIds",
            ["ProductId"] = GameConstants.ProductId.ToString(CultureInfo.InvariantCulture),
        };
        // Each name ends with a line feed, so e_a and e_b are sent as "e_a\ne_b\n".
        string body = string.Concat(names.Select(name => name + "\n"));
        var response = await ServiceLocator.Requests.Post(ContentIdService.Address, body, query, cacheBust: true, retry: true);
        if (!response.Success)
        {
            throw new InvalidOperationException($"Failed to remap content ids - {response.RawText}");
        }

        var ids = new Dictionary<string, int>(StringComparer.Ordinal);
        // An empty response gives an empty map rather than an exception here; TakeId then reports
        // each name as unmapped.
        foreach (string record in (response.RawText ?? "").Split('\n').Where(record => !string.IsNullOrWhiteSpace(record)))
        {
            string[] fields = record.Split('\t');
            // A valid record is a name, a tab and an integer, such as "e_orc\t42".
            // NumberStyles.Integer also accepts surrounding white space, so a carriage return at
            // the end does no harm.
            if (fields.Length != 2 || !int.TryParse(fields[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out int id))
            {
                throw new InvalidOperationException($"Got invalid record set back {record.Trim()}");
            }

            ids[fields[0]] = id;
        }

        return ids;
    }

    /// <summary>
    /// Adds a template to the set under a provisional id, which TakeId replaces later. Returns a
    /// problem, and adds nothing, if the name is missing, malformed or taken.
    /// </summary>
    private static ContentProblem? Register(RawEntityTemplate raw, ProcessedEntityTemplateSet set)
    {
        if (raw.Name is not { Length: > 0 } name)
        {
            // Name is null both for a missing key and for a value that isn't a string, so the data
            // is parsed again to tell them apart.
            string what = raw.Data.ContainsKey(ContentSet.EntityTemplateIdKey) ? "a valid string" : "an entity template id";
            return AtName(raw.FileName, raw.SourceText, "Name", $"Raw entity template didn't have {what} {raw.FileName}");
        }

        // References to any other name wouldn't be replaced, or the name wouldn't fit into the id table.
        if (!PlainName().IsMatch(name))
        {
            return AtName(raw.FileName, raw.SourceText, "Name", $"{name} is not a valid name: it must be e_ followed by lower-case letters, digits and underscores");
        }

        if (!set.NameToId.TryAdd(name, EntityTemplate.NULL_ETID))
        {
            string first = set.ProcessedEntityTemplates.First(template => template.EntityTemplateName == name).FileName;
            return AtName(raw.FileName, raw.SourceText, "DuplicateName", $"Duplicate entity template name {raw.FileName}: {name} is already defined in {first}");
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

    /// <summary>
    /// Stores the id in both tables and on the template. Two names with the same id would make
    /// IdToName ambiguous, so the second one is reported.
    /// </summary>
    private static ContentProblem? TakeId(ProcessedEntityTemplate template, Dictionary<string, int> ids, ProcessedEntityTemplateSet set)
    {
        string name = template.EntityTemplateName;
        if (!ids.TryGetValue(name, out int id))
        {
            return AtName(template.FileName, template.SourceText, "UnknownName", $"failed to map {name}");
        }

        if (!set.IdToName.TryAdd(id, name))
        {
            return AtName(template.FileName, template.SourceText, "DuplicateId", $"Encountered duplicate id {id} on et named {name}");
        }

        set.NameToId[name] = id;
        template.EntityTemplateId = id;
        return null;
    }

    /// <summary>
    /// Builds MappedText by copying the source between matches and writing ids in place of quoted
    /// names. With the id 42, "e_orc" becomes 42 without quotes, so it is parsed as a number. Data
    /// stays empty if there are problems.
    /// </summary>
    private static List<ContentProblem> ReplaceNames(ProcessedEntityTemplate template, Dictionary<string, int> ids, ProcessedEntityTemplateSet set)
    {
        var problems = new List<ContentProblem>();
        string source = template.SourceText;
        var text = new StringBuilder(source.Length);
        int copied = 0;
        foreach (var match in NameToEndOfLine().EnumerateMatches(source))
        {
            // The match includes both quotes, so "e_orc" with a length of 7 gives the 5 characters
            // e_orc.
            string name = source.Substring(match.Index + 1, match.Length - 2);
            if (!ids.TryGetValue(name, out int id))
            {
                // The pattern is greedy, so a line with "e_a", "e_b" yields one match whose name
                // contains quotes. No id exists for that, and the message explains the layout
                // rule.
                string reason = name.Contains('"') ? "put anything else in quotes on a separate line" : "no template has this name";
                Report(match.Index, $"failed to map {name} in {template.EntityTemplateName}: {reason}");
            }
            else if (!set.NameToId.ContainsKey(name))
            {
                // The map holds whatever names the service returned, so finding an id doesn't
                // prove that a template of this compilation has the name.
                Report(match.Index, $"failed to map {name} in {template.EntityTemplateName} this entity template seems to no longer exist");
            }
            else if (source.AsSpan(match.Index + match.Length).TrimStart() is [':', ..])
            {
                Report(match.Index, $"{name} can't be a key: names of templates are only replaced with their ids in values");
            }

            // After a problem the id may be 0, but this text is then discarded. The loop goes on
            // only to collect the remaining problems.
            text.Append(source, copied, match.Index - copied).Append(id);
            copied = match.Index + match.Length;
        }

        if (problems.Count == 0)
        {
            template.MappedText = text.Append(source, copied, source.Length - copied).ToString();
            // The cast relies on RawEntityTemplate.Load, which accepts only objects at the root.
            template.Data = (Dictionary<string, object?>)Json.ReadStrictly(template.MappedText)!;

            // A copy is only needed if the template inherits, because nothing else changes the data later.
            template.OriginalData = template.Data.ContainsKey(ContentSet.EntityTemplateInheritsKey) ? ContentSet.DeepCloneJSONGraph(template.Data) : template.Data;
        }

        return problems;

        void Report(int at, string problem) =>
            problems.Add(new ContentProblem(template.FileName, source.AsSpan(0, at).Count('\n') + 1, "UnknownName", problem));
    }

    private static ContentProblem AtName(string file, string source, string rule, string text) =>
        new(file, SourceLines.Find(source, ContentSet.EntityTemplateIdKey), rule, text);

    /// <summary>
    /// Collects all problems before it throws, so authors see every failure of a step at once. It
    /// must enumerate to the end even without problems, because the queries passed in do the actual
    /// work.
    /// </summary>
    private static void Fail(IEnumerable<ContentProblem?> found)
    {
        ContentProblem[] problems = [.. found.OfType<ContentProblem>()];
        if (problems.Length > 0)
        {
            Array.ForEach(problems, problem => _log.Error(problem.Text));
            throw new ContentException(problems);
        }
    }

    /// <summary>
    /// Unlike $, \z doesn't accept a line feed at the end, which would break the line-based
    /// request. At least one character must follow e_.
    /// </summary>
    [GeneratedRegex(@"^e_[a-z0-9_]+\z")]
    private static partial Regex PlainName();

    // Matches up to the last quote in the line, since there is only one name per line.
    [GeneratedRegex("\"e_.*\"")]
    private static partial Regex NameToEndOfLine();
}
