namespace Studio.Game;

/// <summary>The grants that loot tables gave, not yet applied.</summary>
public sealed class LootTableResult
{
    public List<Grant> FlattenedResourceGrants { get; } = [];

    public List<Grant> ResourceGrants { get; } = [];

    public List<Grant> OtherGrants { get; } = [];

    public void Flatten() => FlattenedResourceGrants.Clear();

    public void Execute(Player player, DateTime currTime, GrantContext grantContext)
    {
    }
}
