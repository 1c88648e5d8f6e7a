/*
 * Sets the icon whenever the cell receives new data, which must be a CollectionSummaryItemData for
 * the cast to succeed.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The icon of a collected item.</summary>
public sealed class CollectionSummaryItem : GridCellItem
{
    public RectTransform IconHolder = null!;

    public override void OnNewDataReceived() => ServiceLocator.UI.SetIcon(IconHolder, ((CollectionSummaryItemData)Data!).EntityTemplateId).WrapErrors();
}
