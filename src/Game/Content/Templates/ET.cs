namespace Studio.Game;

/// <summary>Shortcuts for the player's entity templates.</summary>
public static class ET
{
    public static EntityTemplate? Get(int etid) => GameState.Player.GetEntityTemplateById(etid);

    /// <summary>
    /// Returns the id of a template by its name. Use this if only one class needs the template; shared ids are in <see cref="KnownETs"/>.
    /// </summary>
    public static int IdOf(string name) => GameState.Player.EntityTemplateManager.GetId(name);

    public static string GetName(int etid) => GameState.Player.EntityTemplateManager.GetEntityTemplateName(etid);

    public static string GetName(EntityTemplate template) => GetName(template.EntityTemplateId);
}
