namespace Studio.Game;

/// <summary>What a run of a loot table chose. Nothing is given to the player before <see cref="Execute"/>.</summary>
public sealed class LootTableResult
{
    /// <summary>Every roll gives all of its outcomes.</summary>
    public bool IsFillMode { get; set; }

    /// <summary>One grant per resource with its whole amount, made by <see cref="Flatten"/>.</summary>
    public List<Grant> FlattenedResourceGrants { get; } = [];

    /// <summary>The resource grants one by one, in the order of the run. They may be the content's own: don't change them.</summary>
    public List<Grant> ResourceGrants { get; } = [];

    public List<Grant> OtherGrants { get; } = [];

    public void Flatten() => GrantManager.GetFlattenedGrants(ResourceGrants, FlattenedResourceGrants, []);

    /// <summary>Gives the player the flattened resources and all other grants.</summary>
    public void Execute(Player player, DateTime currTime, GrantContext grantContext)
    {
        ServiceLocator.Grants.ProcessGrants(FlattenedResourceGrants, player, currTime, grantContext);
        ServiceLocator.Grants.ProcessGrants(OtherGrants, player, currTime, grantContext);
    }
}
