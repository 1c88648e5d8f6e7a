namespace Studio.Game;

/// <summary>Short ways to the player's entity templates.</summary>
public static class ET
{
    public static EntityTemplate? Get(int etid) => GameState.Player.GetEntityTemplateById(etid);

    public static string GetName(int etid) => GameState.Player.EntityTemplateManager.GetEntityTemplateName(etid);

    public static string GetName(EntityTemplate template) => GetName(template.EntityTemplateId);
}
