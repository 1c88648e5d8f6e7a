using Studio.Engine;

namespace Studio.Game;

/// <summary>The picture of something that the player has collected.</summary>
public sealed class CollectionSummaryItem : GridCellItem
{
    public RectTransform IconHolder = null!;

    public override void OnNewDataReceived() => ServiceLocator.UI.SetIcon(IconHolder, ((CollectionSummaryItemData)Data!).EntityTemplateId).WrapErrors();
}
