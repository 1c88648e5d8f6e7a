namespace Studio.Game;

/// <summary>The result of giving several grants.</summary>
public sealed class GrantResult
{
    /// <summary>All individual grants in order. They belong to shared content, so don't change them.</summary>
    public List<Grant> AllGrants { get; } = [];

    /// <summary>One grant per resource with the total amount, filled by <see cref="Flatten"/>.</summary>
    public List<Grant> FlattenedResourceGrants { get; } = [];

    /// <summary>All grants other than plain resources, filled by <see cref="Flatten"/>.</summary>
    public List<Grant> OtherGrants { get; } = [];

    /// <summary>All grants as shown to the player. Available after <see cref="Flatten"/>.</summary>
    public List<Grant> Given => [.. FlattenedResourceGrants, .. OtherGrants];

    public void Add(Grant gr) => AllGrants.Add(gr);

    public void Flatten() => GrantManager.GetFlattenedGrants(AllGrants, FlattenedResourceGrants, OtherGrants);
}
