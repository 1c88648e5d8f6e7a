using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One division in the row of all ten.</summary>
public sealed class DivisionLadderStep : Component
{
    private const float HereScale = 1.24f;
    private const float AheadAlpha = 0.45f;

    public SceneObject Here = null!;
    public StateSwitch Badge = null!;

    /// <param name="division">The division of this step.</param>
    /// <param name="current">The player's current division.</param>
    public void Setup(int division, int current)
    {
        Badge.State = DivisionBadges.StateOf(division);
        Here.SetActive(division == current);
        Transform.LocalScale = new Vector3(division == current ? HereScale : 1);
        SceneObject.GetOrAddComponent<CanvasGroup>().Alpha = division < current ? AheadAlpha : 1;
    }
}
