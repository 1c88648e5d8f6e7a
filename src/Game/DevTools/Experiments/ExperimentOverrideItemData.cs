namespace Studio.Game;

/// <summary>One experiment in the developers' list.</summary>
public sealed class ExperimentOverrideItemData : ListCellData
{
    public required string ExperimentName { get; init; }

    public required ExperimentOverridesDialog ContainingDialog { get; init; }
}
