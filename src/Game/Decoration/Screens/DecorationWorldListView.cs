/*
 * Fills the gallery by cloning one template card for each world in the sequence.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The cards of all worlds, in building order.</summary>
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

        // Hidden after the loop; the clones are activated one by one, so they show even if the
        // template was already inactive.
        template.SetActive(false);
    }
}
