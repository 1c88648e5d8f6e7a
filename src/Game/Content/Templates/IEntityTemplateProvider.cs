namespace Studio.Game;

/// <summary>Looks up templates. Implemented by the template database, and by the player record, which forwards to its database.</summary>
public interface IEntityTemplateProvider
{
    EntityTemplate? GetEntityTemplateById(int etid);

    EntityTemplate? GetEntityTemplateByNameThisIsExpensive(string etname);

    bool EntityTemplateExists(string etname);

    List<EntityTemplate> GetEntityTemplatesByTag(EntityTag tag, bool includeAbstract);

    EntityInstance CreateEntityInstance(int etid);
}
