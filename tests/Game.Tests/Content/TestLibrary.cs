namespace Studio.Game.Tests;

/// <summary>Creates small content libraries in memory, as a replacement for the compiled one.</summary>
internal static class TestLibrary
{
    /// <summary>
    /// Fills the current game's template database. Templates only need an id; tags and the derived component are set automatically.
    /// </summary>
    public static EntityTemplateManager Load(params (string Name, EntityTemplate Template)[] templates)
    {
        var manager = new EntityTemplateManager();
        manager.InitFromContentLibrary(Create(templates));
        return ServiceLocator.GlobalEntityTemplateManager = manager;
    }

    public static ContentSet Create(params (string Name, EntityTemplate Template)[] templates)
    {
        var library = new ContentSet();
        foreach (var (name, template) in templates)
        {
            template.Components ??= new ComponentSet();
            template.Components.Derived = new DerivedComponent();
            library.EntityTemplates.Add(template.EntityTemplateId, template);
            library.IdToName.Add(template.EntityTemplateId, name);
        }

        library.PrepareAllDerivations();
        library.DoDerivations();
        library.GenerateIndex();
        return library;
    }
}
