namespace Studio.Game;

/// <summary>Short ways to the player's entity templates.</summary>
public static class ET
{
    public static EntityTemplate? Get(int etid) => GameState.Player.GetEntityTemplateById(etid);

    /// <summary>The id of a template by its name, for code that is the only one to know it. Others stand in <see cref="KnownETs"/>.</summary>
    public static int IdOf(string name) => GameState.Player.EntityTemplateManager.GetId(name);

    public static string GetName(int etid) => GameState.Player.EntityTemplateManager.GetEntityTemplateName(etid);

    public static string GetName(EntityTemplate template) => GetName(template.EntityTemplateId);
}
