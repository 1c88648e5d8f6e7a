namespace Studio.Game;

/// <summary>One resource in the developers' list.</summary>
public sealed class InventoryDebugItemData : ListCellData
{
    public required EntityTemplate ResourceEt { get; init; }

    public int ResourceEtid => ResourceEt.EntityTemplateId;
}
