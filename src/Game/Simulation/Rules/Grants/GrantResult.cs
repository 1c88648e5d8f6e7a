namespace Studio.Game;

/// <summary>What a run of grants gave.</summary>
public sealed class GrantResult
{
    /// <summary>Everything given, in order. The grants are the content's own: don't change them.</summary>
    public List<Grant> AllGrants { get; } = [];

    /// <summary>After <see cref="Flatten"/>: one grant for each resource, with the sum of its amounts.</summary>
    public List<Grant> FlattenedResourceGrants { get; } = [];

    /// <summary>After <see cref="Flatten"/>: what was given beside plain resources.</summary>
    public List<Grant> OtherGrants { get; } = [];

    /// <summary>After <see cref="Flatten"/>: all of it, as the player is told.</summary>
    public List<Grant> Given => [.. FlattenedResourceGrants, .. OtherGrants];

    public void Add(Grant gr) => AllGrants.Add(gr);

    public void Flatten() => GrantManager.GetFlattenedGrants(AllGrants, FlattenedResourceGrants, OtherGrants);
}
