using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Shows the child dice in one style after the other, in a loop.</summary>
public sealed class DiceMaterialCycler : Component
{
    private int _current = -1;

    /// <summary>The styles to show. Null is the default one.</summary>
    public List<DiceLook?> DiceStyles { get; } = [];

    public void SetNextDiceMaterial() => Show(_current + 1);

    public void SetPreviousDiceMaterial() => Show(Math.Max(_current, 0) - 1);

    private void Show(int index)
    {
        if (DiceStyles.Count == 0)
        {
            App.Log.Error("There are no looks to choose from");
            return;
        }

        _current = (index + DiceStyles.Count) % DiceStyles.Count;
        foreach (var cube in SceneObject.GetComponentsInChildren<Cube>())
        {
            DiceLook.Dress(cube, DiceStyles[_current]);
        }
    }
}
