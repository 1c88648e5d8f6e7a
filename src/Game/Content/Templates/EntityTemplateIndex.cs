namespace Studio.Game;

/// <summary>The table of contents of a content library: its templates by tag and by name.</summary>
public sealed partial class EntityTemplateIndex
{
    private readonly Dictionary<string, int> _nameToInt = new(StringComparer.Ordinal);

    /// <summary>Builds the name lookup; needed once after reading or copying an index.</summary>
    public void Init()
    {
        _nameToInt.EnsureCapacity(EntityIdToName.Count);
        foreach (var (id, name) in EntityIdToName)
        {
            _nameToInt[name] = id;
        }
    }

    /// <summary>The id of the template with exactly this name, or -1.</summary>
    public int GetEntityTemplateId(string name) => _nameToInt.GetValueOrDefault(name, EntityTemplate.NULL_ETID);

    /// <summary>Lists a template under a tag.</summary>
    public void AddTag(EntityTag tag, int entityTemplateId)
    {
        if (!EntityTemplateByTag.TryGetValue(tag.ToString(), out var templates))
        {
            EntityTemplateByTag[tag.ToString()] = templates = new EntityTemplateSet();
        }

        templates.EntityTemplateIds.Add(entityTemplateId);
    }
}
