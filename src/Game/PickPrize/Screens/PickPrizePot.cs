/*
 * Keeps a growing pool of item views cloned from ItemTemplate, of which the first _count are in
 * use. Show refills the row from the start and hides the views left over, while Add merges a prize
 * into a matching view or takes the next one.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A row of prizes. Prizes of the same kind are added up.</summary>
public sealed class PickPrizePot : Component
{
    public ShopBundleSingleItem ItemTemplate = null!;

    /// <summary>Shown while there are no prizes.</summary>
    public SceneObject? Empty;

    private readonly List<ShopBundleSingleItem> _items = [];
    private int _count;

    public IReadOnlyList<Grant> Prizes => [.. _items.Take(_count).Select(item => item.Grant!)];

    public void Show(IEnumerable<Grant> prizes)
    {
        _count = 0;
        foreach (var prize in prizes)
        {
            Add(prize);
        }

        for (int i = _count; i < _items.Count; i++)
        {
            _items[i].SceneObject.SetActive(false);
        }

        Empty.SafeSetActive(_count == 0);
    }

    /// <summary>Adds a prize and returns its view.</summary>
    public ShopBundleSingleItem Add(Grant prize)
    {
        Empty.SafeSetActive(false);
        // Works on a copy because merging raises GrantAmount, which must not change the caller's
        // grant.
        var shown = prize.Clone();
        // The search stops at _count because hidden views still hold grants from an earlier Show.
        int index = _items.FindIndex(0, _count, item => item.Grant!.IsSameAs(prize));
        if (index < 0)
        {
            index = _count++;
            if (index == _items.Count)
            {
                _items.Add(ItemTemplate.SceneObject.Clone(ItemTemplate.SceneObject.Parent).GetComponent<ShopBundleSingleItem>()!);
            }
        }
        else
        {
            // Adding 20 to a view that shows 30 loads 50 into it, and _count stays the same.
            shown.GrantAmount += _items[index].Grant!.GrantAmount;
        }

        _items[index].SceneObject.SetActive(true);
        _items[index].Load(shown, includeX: true);
        return _items[index];
    }
}
