/*
 * Passes template lookups on to the manager that Init supplies, so these members, including
 * Tuning, need Init to have run first.
 */
namespace Studio.Game;

public sealed partial class Player : IEntityTemplateProvider
{
    /// <summary>
    /// Filled by the first read of Tuning and then kept, even if Init later sets another manager.
    /// </summary>
    private GlobalTuningComponent? _tuning;

    /// <summary>The template database, set by <see cref="Init"/>.</summary>
    public EntityTemplateManager EntityTemplateManager { get; private set; } = null!;

    /// <summary>The tuning values shared by all features.</summary>
    public GlobalTuningComponent Tuning => _tuning ??= GetEntityTemplateById(KnownETs.GlobalTuningEtid)!.Components.GlobalTuning;

    public EntityTemplate? GetEntityTemplateById(int etid) => EntityTemplateManager.GetEntityTemplateById(etid);

    public EntityTemplate? GetEntityTemplateByNameThisIsExpensive(string etname) =>
        EntityTemplateManager.GetEntityTemplateByNameThisIsExpensive(etname);

    public bool EntityTemplateExists(string etname) => EntityTemplateManager.EntityTemplateExists(etname);

    public List<EntityTemplate> GetEntityTemplatesByTag(EntityTag tag, bool includeAbstract) =>
        EntityTemplateManager.GetEntityTemplatesByTag(tag, includeAbstract);

    /// <summary>
    /// The id must belong to an existing template, because the lookup's result is passed on without
    /// a null check.
    /// </summary>
    public EntityInstance CreateEntityInstance(int etid) =>
        EntityTemplateManager.CreateEntityInstance(GetEntityTemplateById(etid)!, this);
}
