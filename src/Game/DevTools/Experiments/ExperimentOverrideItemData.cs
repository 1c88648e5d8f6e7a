namespace Studio.Game;

/// <summary>The data of a row in the list of experiments.</summary>
public sealed class ExperimentOverrideItemData : ListCellData
{
    public required string ExperimentName { get; init; }

    public required ExperimentOverridesDialog ContainingDialog { get; init; }
}
