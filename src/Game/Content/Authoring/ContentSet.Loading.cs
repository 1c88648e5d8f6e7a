/*
 * Compiles processed templates in steps that Load chains with &&, so a step that reports problems
 * keeps the later ones from running. CheckIds collects the ids that CheckParents looks up, and
 * Flatten needs unique ids and existing parents to merge each template with its parent. Convert
 * then parses the merged data into protobuf records, and Derive fills in their derived values. The
 * ids and the flattened templates stay in fields, so a second Load would meet those of the first.
 */
using Google.Protobuf;
using static Studio.Game.EntityTemplatePreprocessor;

namespace Studio.Game;

public sealed partial class ContentSet
{
    public const string EntityTemplateIdKey = "entityTemplateId";
    public const string EntityTemplateInheritsKey = "inherits";
    /// <summary>
    /// Counts templates taken from the queue, repeats included, and not templates loaded. Without
    /// it a ring of parents would go round the queue forever.
    /// </summary>
    private const int _flattenLimit = 1_000_000;
    private static readonly Logger _log = Logger.For<ContentSet>();
    private readonly Queue<ProcessedEntityTemplate> _queue = [];
    private readonly HashSet<int> _uniqueEntityTemplateIds = [];
    private readonly OrderedDictionary<int, ProcessedEntityTemplate> _flattened = [];

    /// <summary>Why <see cref="Load"/> failed.</summary>
    public List<ContentProblem> Problems { get; } = [];

    /// <summary>Compiles authored templates: resolves what they inherit and fills in what follows from them all. Call it once.</summary>
    public bool Load(ProcessedEntityTemplateSet set) =>
        CheckIds(set) && CheckParents(set) && Flatten(set) && Convert(set) && Derive();

    private bool CheckIds(ProcessedEntityTemplateSet set)
    {
        foreach (var template in set.ProcessedEntityTemplates)
        {
            if (!_uniqueEntityTemplateIds.Add(template.EntityTemplateId))
            {
                Report(template, "CONTENT003", $"Duplicate entity template {template.EntityTemplateId} found another definition at {template.FileName}", EntityTemplateIdKey);
            }
            else
            {
                IdToName[template.EntityTemplateId] = set.IdToName[template.EntityTemplateId];
            }
        }

        return Problems.Count == 0;
    }

    /// <summary>
    /// Runs once all ids are known, so a parent may come later in the set than its child. A missing
    /// parent must stop here, or Flatten would put its children back until the limit.
    /// </summary>
    private bool CheckParents(ProcessedEntityTemplateSet set)
    {
        foreach (var template in set.ProcessedEntityTemplates.Where(t => t.Data.ContainsKey(EntityTemplateInheritsKey)))
        {
            int parent = template.Data.SafeGetInt(EntityTemplateInheritsKey, -1);
            if (!_uniqueEntityTemplateIds.Contains(parent))
            {
                _log.Error($"{template.FileName} wanted to inherit from {parent} but it was not in our content set {template.MappedText}");
                Report(template, "CONTENT006", $"{template.EntityTemplateName} inherits from a template that does not exist", EntityTemplateInheritsKey);
            }
        }

        return Problems.Count == 0;
    }

    private bool Flatten(ProcessedEntityTemplateSet set)
    {
        set.ProcessedEntityTemplates.ForEach(_queue.Enqueue);
        // A template goes to the back of the queue until its parent is flattened, so a parent
        // already holds what it inherited itself. If C inherits from B and B from A, the queue C,
        // B, A takes six turns: C and B go back, A is added, C goes back, B is merged and then C.
        for (int count = 1; _queue.TryDequeue(out var template); count++)
        {
            if (count == _flattenLimit)
            {
                _log.Error($"Failed to parse content library after {count} iterations, suspect an inheritance cycle");
                ReportRings([template, .. _queue]);
                return false;
            }

            if (!template.Data.ContainsKey(EntityTemplateInheritsKey))
            {
                _flattened.Add(template.EntityTemplateId, template);
            }
            else if (_flattened.TryGetValue(template.Data.SafeGetInt(EntityTemplateInheritsKey), out var parent))
            {
                Merge(template.Data, parent.Data);
                _flattened.Add(template.EntityTemplateId, template);
            }
            else
            {
                _queue.Enqueue(template);
            }
        }

        _log.Info($"Finished flattening entity templates, content library contains {_flattened.Count}");
        return true;
    }

    /// <summary>Names the templates that inherit from themselves, and not those that only inherit from one of them.</summary>
    private void ReportRings(ProcessedEntityTemplate[] stuck)
    {
        var parents = stuck.ToDictionary(t => t.EntityTemplateId, t => t.Data.SafeGetInt(EntityTemplateInheritsKey));
        foreach (var template in stuck)
        {
            var ring = new List<int> { template.EntityTemplateId };
            for (int parent = parents[ring[0]]; !ring.Contains(parent); parent = parents[parent])
            {
                ring.Add(parent);
            }

            // The walk stops at the first parent that repeats, and the template is in a ring only
            // if that is the start. If A inherits from B, and B and C from each other, the walk
            // from A collects A, B, C and returns to B, so A isn't reported. The walk from B
            // returns to B, so B is.
            if (parents[ring[^1]] == ring[0])
            {
                string names = string.Join(", ", ring.Append(ring[0]).Select(id => IdToName[id]));
                Report(template, "CONTENT007", $"A ring of parents: {names}", EntityTemplateInheritsKey);
            }
        }
    }

    private bool Convert(ProcessedEntityTemplateSet set)
    {
        foreach (var (id, template) in _flattened)
        {
            string json = Json.Write(template.Data);
            try
            {
                // Components is null if the template has none, and setting Derived then throws the
                // NullReferenceException caught below. The loop goes on after a failure, so one
                // run reports them all.
                var record = EntityTemplate.Parser.ParseJson(json);
                record.Components.Derived = new DerivedComponent { ContentMd5 = template.FileCheckSum };
                EntityTemplates[id] = record;
            }
            catch (Exception e) when (e is InvalidProtocolBufferException or InvalidJsonException or NullReferenceException)
            {
                _log.Error($"Caught exception parsing entity template into protobuf {set.IdToName[id]} {template.FileName} -- {e.Message} -- {json}");
                Report(template, "CONTENT008", e.Message);
            }
        }

        return Problems.Count == 0;
    }

    private bool Derive()
    {
        DeriveAll();
        _log.Info($"Finished parsing entity templates, final library contains {EntityTemplates.Count}");
        return true;
    }

    /// <summary>
    /// Without a path, as in Convert, the line is 1.
    /// </summary>
    private void Report(ProcessedEntityTemplate template, string code, string text, params ReadOnlySpan<object> path) =>
        Problems.Add(new ContentProblem(template.FileName, SourceLines.Find(template.SourceText, path), code, text));
}
