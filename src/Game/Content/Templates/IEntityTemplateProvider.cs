namespace Studio.Game;

/// <summary>Where templates are looked up: the template database, or a player record that asks its own database.</summary>
public interface IEntityTemplateProvider
{
    EntityTemplate? GetEntityTemplateById(int etid);

    EntityTemplate? GetEntityTemplateByNameThisIsExpensive(string etname);

    bool EntityTemplateExists(string etname);

    List<EntityTemplate> GetEntityTemplatesByTag(EntityTag tag, bool includeAbstract);

    EntityInstance CreateEntityInstance(int etid);
}
