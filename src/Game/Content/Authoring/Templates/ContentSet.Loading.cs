/*
 * Compiles processed templates into protobuf records in EntityTemplates. Load runs the steps in
 * order: ids must be unique, parents must exist, inheritance is flattened, the merged data is
 * converted, and finally the derived values are calculated. Each step relies on the ones before
 * it, and the first that fails ends the load with its reasons in Problems. The queue, the id set
 * and the flattened templates are shared between the steps and never reset.
 */
using Google.Protobuf;
using static Studio.Game.EntityTemplatePreprocessor;

namespace Studio.Game;

public sealed partial class ContentSet
{
    public const string EntityTemplateIdKey = "entityTemplateId";
    public const string EntityTemplateInheritsKey = "inherits";
    /// <summary>
    /// The number of rounds at which Flatten gives up. Templates that inherit from each other would
    /// otherwise circle in the queue forever.
    /// </summary>
    private const int FlattenLimit = 1_000_000;
    private static readonly Logger _log = Logger.For<ContentSet>();
    private readonly Queue<ProcessedEntityTemplate> _queue = [];
    private readonly HashSet<int> _uniqueEntityTemplateIds = [];
    /// <summary>
    /// Keeps the order of insertion, in which a parent comes before its children.
    /// </summary>
    private readonly OrderedDictionary<int, ProcessedEntityTemplate> _flattened = [];

    /// <summary>The reasons why <see cref="Load"/> failed.</summary>
    public List<ContentProblem> Problems { get; } = [];

    /// <summary>Compiles authored templates: resolves inheritance and calculates derived values. Call it only once.</summary>
    public bool Load(ProcessedEntityTemplateSet set)
    {
        // The operators stop at the first failure, so Flatten never sees a missing parent or a
        // duplicate id, on which Add would throw.
        if (!CheckIds(set) || !CheckParents(set) || !Flatten(set) || !Convert(set))
        {
            return false;
        }

        PrepareAllDerivations();
        DoDerivations();
        _log.Info($"Finished parsing entity templates, final library contains {EntityTemplates.Count}");
        return true;
    }

    private bool CheckIds(ProcessedEntityTemplateSet set)
    {
        foreach (var template in set.ProcessedEntityTemplates)
        {
            int id = template.EntityTemplateId;
            // The first definition of an id keeps its name, and each later one is reported at its
            // own file. The loop goes on after a duplicate, so that one run shows them all.
            if (_uniqueEntityTemplateIds.Add(id))
            {
                IdToName[id] = set.IdToName[id];
                continue;
            }

            string text = $"Duplicate entity template {id} found another definition at {template.FileName}";
            _log.Error(text);
            Report(template, "DuplicateId", text, EntityTemplateIdKey);
        }

        return Problems.Count == 0;
    }

    private bool CheckParents(ProcessedEntityTemplateSet set)
    {
        foreach (var template in set.ProcessedEntityTemplates.Where(t => t.Data.ContainsKey(EntityTemplateInheritsKey)))
        {
            int parent = template.Data.SafeGetInt(EntityTemplateInheritsKey, -1);
            // This needs the complete set of ids, as a parent may come later than its child. A
            // child with an unknown parent would wait in Flatten's queue until the limit.
            if (!_uniqueEntityTemplateIds.Contains(parent))
            {
                string text = $"{template.FileName} wanted to inherit from {parent} but it was not in our content set";
                _log.Error($"{text} {template.MappedText}");
                Report(template, "Parent", text, EntityTemplateInheritsKey);
            }
        }

        return Problems.Count == 0;
    }

    /// <summary>
    /// Templates wait in the queue until their parent is flattened. If C inherits from B and B from
    /// A, the queue C, B, A first sends C and B to the back, flattens A, sends C back again, then
    /// flattens B and at last C: six rounds.
    /// </summary>
    private bool Flatten(ProcessedEntityTemplateSet set)
    {
        set.ProcessedEntityTemplates.ForEach(_queue.Enqueue);
        for (int count = 1; _queue.Count > 0; count++)
        {
            if (count == FlattenLimit)
            {
                _log.Error($"Failed to parse content library after {count} iterations, suspect an inheritance cycle");
                ReportRings();
                return false;
            }

            var template = _queue.Dequeue();
            if (!template.Data.ContainsKey(EntityTemplateInheritsKey))
            {
                _flattened.Add(template.EntityTemplateId, template);
            }
            else if (_flattened.TryGetValue(template.Data.SafeGetInt(EntityTemplateInheritsKey), out var parent))
            {
                // The parent was flattened before, so its data already contains what it inherits
                // itself, and one merge is enough for a chain of any length.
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

    /// <summary>Reports templates that inherit from themselves, but not those that merely inherit from one of them.</summary>
    private void ReportRings()
    {
        var parents = _queue.ToDictionary(t => t.EntityTemplateId, t => t.Data.SafeGetInt(EntityTemplateInheritsKey));
        foreach (var template in _queue)
        {
            var line = new List<int> { template.EntityTemplateId };
            // Follows the parents until one would repeat, which must happen in a ring.
            while (!line.Contains(parents[line[^1]]))
            {
                line.Add(parents[line[^1]]);
            }

            // Only a line that returns to its start is a ring through this template. If A and B
            // inherit from each other and C from A, then A gives "A > B > A", while C gives the
            // line C, A, B, which leads back to A and not to C.
            if (parents[line[^1]] == line[0])
            {
                string names = string.Join(" > ", line.Append(line[0]).Select(id => IdToName[id]));
                Report(template, "ParentRing", $"The template inherits from itself: {names}", EntityTemplateInheritsKey);
            }
        }
    }

    private bool Convert(ProcessedEntityTemplateSet set)
    {
        // Records are parsed in parallel, but AsOrdered returns them in the order of _flattened,
        // so the order of EntityTemplates and Problems doesn't depend on timing. Only this loop
        // writes to them; ToRecord returns its result and touches no shared collection.
        foreach (var (template, record, problem) in _flattened.Values.AsParallel().AsOrdered().Select(ToRecord))
        {
            if (record != null)
            {
                EntityTemplates[template.EntityTemplateId] = record;
                continue;
            }

            string name = set.IdToName[template.EntityTemplateId];
            _log.Error($"Caught exception parsing entity template into protobuf {name} {template.FileName} -- {problem} -- {Json.Write(template.Data)}");
            Report(template, "Record", $"{name} is not a valid template, including what it inherits: {problem}");
        }

        return Problems.Count == 0;
    }

    private static (ProcessedEntityTemplate Template, EntityTemplate? Record, string? Problem) ToRecord(ProcessedEntityTemplate template)
    {
        try
        {
            var record = EntityTemplate.Parser.ParseJson(Json.Write(template.Data));
            if (record.Components == null)
            {
                return (template, null, "It has no components");
            }

            // The derivations write into this object, so it must exist before they run. It
            // replaces a Derived component that came with the data.
            record.Components.Derived = new DerivedComponent { ContentMd5 = template.FileCheckSum };
            return (template, record, null);
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidJsonException)
        {
            // Returned instead of thrown, so that one bad template doesn't stop the query and the
            // others are still checked. Exceptions of other types aren't caught.
            return (template, null, e.Message);
        }
    }

    private void Report(ProcessedEntityTemplate template, string rule, string text, params ReadOnlySpan<object> path) =>
        Problems.Add(new ContentProblem(template.FileName, SourceLines.Find(template.SourceText, path), rule, text));
}
