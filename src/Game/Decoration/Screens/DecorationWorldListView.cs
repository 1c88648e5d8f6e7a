using Studio.Engine;

namespace Studio.Game;

/// <summary>A card for each world, in the order in which they are built.</summary>
public sealed class DecorationWorldListView : Component
{
    public DecorationWorldListItemView ListItemViewTemplate = null!;

    public void Setup()
    {
        var template = ListItemViewTemplate.SceneObject;
        foreach (var world in DecorationWorlds.Sequence)
        {
            var item = template.Clone(template.Parent);
            item.SetActive(true);
            item.GetComponent<DecorationWorldListItemView>()!.Setup(world);
        }

        template.SetActive(false);
    }
}
