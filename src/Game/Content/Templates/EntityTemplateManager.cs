namespace Studio.Game;

/// <summary>
/// The database of all content templates. A template is decoded when it is first asked for and then kept: every caller gets the
/// same object.
/// </summary>
public sealed partial class EntityTemplateManager : IEntityTemplateProvider
{
    private static readonly Logger _log = Logger.For<EntityTemplateManager>();
    private readonly Dictionary<int, EntityTemplate> _loadedEntityTemplates = [];
    private readonly Dictionary<(EntityTag Tag, bool WithAbstract), List<EntityTemplate>> _templatesByTag = [];
    private SolidFile? _parsedSolidFile;

    /// <summary>The library's index; null until a library is loaded.</summary>
    public EntityTemplateIndex? Index { get; private set; }

    public EntityTemplate? GetEntityTemplateById(int etid)
    {
        var template = FindEntityTemplate(etid);
        if (template is null)
        {
            _log.Error($"Failed to find entity template by id {etid}");
        }

        return template;
    }

    /// <summary>Gives null for a template that the content lacks, as an older one does with a feature of today.</summary>
    public EntityTemplate? FindEntityTemplate(int etid)
    {
        if (_loadedEntityTemplates.TryGetValue(etid, out var template))
        {
            return template;
        }

        if (_parsedSolidFile?.Get(etid) is not { } entry)
        {
            return null;
        }

        template = Decode(entry);
        _loadedEntityTemplates[template.EntityTemplateId] = template;
        return template;
    }

    public EntityTemplate? GetEntityTemplateByNameThisIsExpensive(string etname) =>
        FindId(etname, nameof(GetEntityTemplateByNameThisIsExpensive)) is var id and > 0 ? GetEntityTemplateById(id) : null;

    /// <summary>The id under which a template of that name was compiled; -1, and an error in the log, for a name that the library lacks.</summary>
    public int GetId(string name)
    {
        int id = FindId(name, nameof(GetId));
        if (id == EntityTemplate.NULL_ETID)
        {
            _log.Error($"There is no template {name}");
        }

        return id;
    }

    public bool EntityTemplateExists(string etname) => FindId(etname, nameof(EntityTemplateExists)) > 0;

    public List<EntityTemplate> GetEntityTemplatesByTag(EntityTag tag, bool includeAbstract)
    {
        if (Index == null)
        {
            _log.Error("No index was set in entity template manager");
            return [];
        }

        if (!_templatesByTag.TryGetValue((tag, includeAbstract), out var templates))
        {
            var ids = Index.EntityTemplateByTag.TryGetValue(tag.ToString(), out var set) ? set.EntityTemplateIds : [];
            templates = [.. ids.Select(GetEntityTemplateById).OfType<EntityTemplate>().Where(t => includeAbstract || !t.Abstract)];
            _templatesByTag[(tag, includeAbstract)] = templates;
        }

        return [.. templates];
    }

    /// <summary>The name under which a template was authored, "unknown" for an id that the library lacks.</summary>
    public string GetEntityTemplateName(int etid)
    {
        if (Index == null)
        {
            _log.Error("Called GetEntityTemplateName when index was unset (maybe during a restart)");
            return "INDEX_UNSET";
        }

        return Index.EntityIdToName.TryGetValue(etid, out string? name) ? name : "unknown";
    }

    /// <inheritdoc cref="GetEntityTemplateName(int)"/>
    public string GetEntityTemplateName(EntityTemplate? template)
    {
        if (template == null)
        {
            _log.Error($"Called GetEntityTemplateName with null et, returning NULL_ET, index was {(Index == null ? "null" : "set")}");
            return "NULL_ET";
        }

        return GetEntityTemplateName(template.EntityTemplateId);
    }

    /// <summary>The database knows no player to own the instance: ask the player's record.</summary>
    public EntityInstance CreateEntityInstance(int etid) => throw new NotImplementedException();

    /// <summary>Makes a player's own instance of a template, with the next of the player's instance ids.</summary>
    public EntityInstance CreateEntityInstance(EntityTemplate template, Player player) =>
        EntityInstance.Create(template, ++player.LastEntityId, this);

    /// <summary>Serves the templates of a library that is already in memory.</summary>
    public bool InitFromContentLibrary(ContentSet library)
    {
        foreach (var (id, template) in library.EntityTemplates)
        {
            _loadedEntityTemplates[id] = template;
        }

        _templatesByTag.Clear();
        Index = library.Index;
        Index.Init();
        _log.Info($"Loaded {library.EntityTemplates.Count} entity templates from a content library");
        return true;
    }

    private int FindId(string name, string caller)
    {
        if (Index == null)
        {
            _log.Error($"Called {caller} when index was unset (maybe during a restart)");
            return EntityTemplate.NULL_ETID;
        }

        return Index.GetEntityTemplateId(name);
    }
}
