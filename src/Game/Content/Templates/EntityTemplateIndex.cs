namespace Studio.Game;

/// <summary>The index of a content library, which finds templates by tag and by name.</summary>
public sealed partial class EntityTemplateIndex
{
    private readonly Dictionary<string, int> _nameToInt = new(StringComparer.Ordinal);

    /// <summary>Builds the lookup by name. Must be called once after loading or copying an index.</summary>
    public void Init()
    {
        _nameToInt.EnsureCapacity(EntityIdToName.Count);
        foreach (var (id, name) in EntityIdToName)
        {
            _nameToInt[name] = id;
        }
    }

    /// <summary>Returns the id of the template with this name (case-sensitive), or -1 if there is none.</summary>
    public int GetEntityTemplateId(string name) => _nameToInt.GetValueOrDefault(name, EntityTemplate.NULL_ETID);

    /// <summary>Adds a template to a tag.</summary>
    public void AddTag(EntityTag tag, int entityTemplateId)
    {
        if (!EntityTemplateByTag.TryGetValue(tag.ToString(), out var templates))
        {
            EntityTemplateByTag[tag.ToString()] = templates = new EntityTemplateSet();
        }

        templates.EntityTemplateIds.Add(entityTemplateId);
    }
}
