namespace Studio.Game;

/// <summary>
/// The database of all content templates. Templates are parsed on first access and then cached, so all callers get the same object.
/// </summary>
public sealed partial class EntityTemplateManager : IEntityTemplateProvider
{
    private static readonly Logger _log = Logger.For<EntityTemplateManager>();
    private readonly Dictionary<int, EntityTemplate> _loadedEntityTemplates = [];
    private readonly Dictionary<(EntityTag Tag, bool WithAbstract), List<EntityTemplate>> _templatesByTag = [];
    private SolidFile? _parsedSolidFile;

    /// <summary>The index of the library, or null if none is loaded.</summary>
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

    /// <summary>Returns null if the template doesn't exist, for example because the content is older than the feature.</summary>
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

    /// <summary>Returns the id of the template with this name. If there is none, logs an error and returns -1.</summary>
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

    /// <summary>Returns the name of a template, or "unknown" if the id doesn't exist.</summary>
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

    /// <summary>Not supported, because instances belong to a player. Use the player record instead.</summary>
    public EntityInstance CreateEntityInstance(int etid) => throw new NotImplementedException();

    /// <summary>Creates a player's instance of a template, with the player's next instance id.</summary>
    public EntityInstance CreateEntityInstance(EntityTemplate template, Player player) =>
        EntityInstance.Create(template, ++player.LastEntityId, this);

    /// <summary>Uses the templates of a library that is already in memory.</summary>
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
