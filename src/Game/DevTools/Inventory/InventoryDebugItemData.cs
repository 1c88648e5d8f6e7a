namespace Studio.Game;

/// <summary>The data of a row in the list of resources.</summary>
public sealed class InventoryDebugItemData : ListCellData
{
    public required EntityTemplate ResourceEt { get; init; }

    public int ResourceEtid => ResourceEt.EntityTemplateId;
}
