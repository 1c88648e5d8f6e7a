namespace Studio.Game;

/// <summary>The result of running a loot table. The player receives nothing until <see cref="Execute"/> is called.</summary>
public sealed class LootTableResult
{
    /// <summary>True if every roll returns all of its outcomes.</summary>
    public bool IsFillMode { get; set; }

    /// <summary>One grant per resource with the total amount, filled by <see cref="Flatten"/>.</summary>
    public List<Grant> FlattenedResourceGrants { get; } = [];

    /// <summary>
    /// The individual resource grants, in the order in which they were drawn. They may belong to shared content, so don't change them.
    /// </summary>
    public List<Grant> ResourceGrants { get; } = [];

    public List<Grant> OtherGrants { get; } = [];

    public void Flatten() => GrantManager.GetFlattenedGrants(ResourceGrants, FlattenedResourceGrants, []);

    /// <summary>Gives the flattened resources and all other grants to the player.</summary>
    public void Execute(Player player, DateTime currTime, GrantContext grantContext)
    {
        ServiceLocator.Grants.ProcessGrants(FlattenedResourceGrants, player, currTime, grantContext);
        ServiceLocator.Grants.ProcessGrants(OtherGrants, player, currTime, grantContext);
    }
}
